namespace Orvane.Nets;

/// <summary>Options for sending the queued requests.</summary>
public sealed class RequestParameter
{
    public Net.RequestingLevel level = Net.RequestingLevel.Should;
    public LoadingType loadingType = LoadingType.Loading;
    public bool isWaitingTap;
    public bool isRetryLimited;
}
