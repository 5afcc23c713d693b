namespace Orvane.Engine;

/// <summary>What came back. Status 0 stands for no connection; a body may come with a bad status too.</summary>
public sealed record WebReply(int Status, byte[] Body)
{
    private static readonly Dictionary<string, string> None = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>By their names in any case.</summary>
    public IReadOnlyDictionary<string, string> Headers { get; init; } = None;

    /// <summary>What went wrong, in the words of the line or the server; empty when nothing did.</summary>
    public string Error { get; init; } = "";

    /// <summary>
    /// How long the reply is still on its way, on the game's real clock. A line without a network makes a slow one with it, and with
    /// <see cref="TimeSpan.MaxValue"/> one that loses the reply.
    /// </summary>
    public TimeSpan Delay { get; init; }

    public static WebReply NoConnection(string error) => new(0, []) { Error = error };
}
