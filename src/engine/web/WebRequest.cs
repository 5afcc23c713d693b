namespace Orvane.Engine;

/// <summary>A question to a server. With a body it is posted, without one it gets what lies at the address.</summary>
public sealed record WebRequest(Uri Address, byte[]? Body = null)
{
    public IReadOnlyDictionary<string, string> Headers { get; init; } = new Dictionary<string, string>();
}
