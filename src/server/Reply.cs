namespace Orvane.Server;

/// <summary>What the server gives back for one HTTP request. Status 0 stands for no answer at all.</summary>
public sealed record Reply(int Status, byte[] Body)
{
    /// <summary>How long the server took: the header "X-Runtime", and how much later than usual the answer leaves.</summary>
    public TimeSpan Runtime { get; init; }

    /// <summary>The line breaks before the answer gets through: the client hears nothing.</summary>
    public bool IsLost { get; init; }
}
