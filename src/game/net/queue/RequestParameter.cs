namespace Orvane.Nets;

/// <summary>How a sending is asked for, when the defaults don't fit.</summary>
public sealed class RequestParameter
{
    public Net.RequestingLevel level = Net.RequestingLevel.Should;
    public LoadingType loadingType = LoadingType.Loading;
    public bool isWaitingTap;
    public bool isRetryLimited;
}
