namespace Orvane.Engine;

/// <summary>An HTTP request: POST if it has a body, GET otherwise.</summary>
public sealed record WebRequest(Uri Address, byte[]? Body = null)
{
    public IReadOnlyDictionary<string, string> Headers { get; init; } = new Dictionary<string, string>();
}
