namespace Orvane.Server;

/// <summary>What the server knows only while it runs.</summary>
internal sealed class Memory
{
    /// <summary>Failed tries to move a player to another device.</summary>
    public Tries Tries { get; } = new();

    /// <summary>Open rooms, by name.</summary>
    public Dictionary<string, Room> Rooms { get; } = [];
}
