namespace Orvane.Server;

/// <summary>What the server knows only while it runs.</summary>
internal sealed class Memory
{
    /// <summary>Failed tries to move a player to another device.</summary>
    public Tries Tries { get; } = new();

    /// <summary>What new players get on top of what everybody starts with.</summary>
    public List<(ResourceType Type, int Id, int Amount)> Gifts { get; } = [];

    /// <summary>Open rooms, by name.</summary>
    public Dictionary<string, Room> Rooms { get; } = [];
}
