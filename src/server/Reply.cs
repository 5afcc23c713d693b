namespace Orvane.Server;

/// <summary>The response to one HTTP request. Status 0 means that the server was unreachable.</summary>
public sealed record Reply(int Status, byte[] Body)
{
    /// <summary>An artificial delay before the response is sent. It counts towards the "X-Runtime" header.</summary>
    public TimeSpan Runtime { get; init; }

    /// <summary>The connection breaks before the response reaches the client.</summary>
    public bool IsLost { get; init; }
}
