namespace Orvane.Server;

/// <summary>Server state that is not stored in the database.</summary>
internal sealed class TransientState
{
    /// <summary>Failed attempts to transfer a player to another device.</summary>
    public AttemptLimiter TransferAttempts { get; } = new();

    /// <summary>Extra resources given to every new player.</summary>
    public List<(ResourceType Type, int Id, int Amount)> Gifts { get; } = [];

    /// <summary>Open rooms, by name.</summary>
    public Dictionary<string, Room> Rooms { get; } = [];
}
