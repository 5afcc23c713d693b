namespace Orvane.Engine;

/// <summary>An HTTP response. Status 0 means that the connection failed; error responses may have a body too.</summary>
public sealed record WebReply(int Status, byte[] Body)
{
    private static readonly Dictionary<string, string> None = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Names are case-insensitive.</summary>
    public IReadOnlyDictionary<string, string> Headers { get; init; } = None;

    /// <summary>The error message of the transport or the server, or empty on success.</summary>
    public string Error { get; init; } = "";

    /// <summary>
    /// Simulated latency on the game's real clock, for in-process transports. <see cref="TimeSpan.MaxValue"/> drops the response.
    /// </summary>
    public TimeSpan Delay { get; init; }

    public static WebReply NoConnection(string error) => new(0, []) { Error = error };
}
