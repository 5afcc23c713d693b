using System.Collections.Immutable;

namespace Orvane.Server;

/// <summary>Server state that is not stored in the database.</summary>
internal sealed class TransientState
{
    /// <summary>Failed attempts to transfer a player to another device.</summary>
    public AttemptLimiter TransferAttempts { get; } = new();

    /// <summary>Extra resources given to every new player.</summary>
    public List<(ResourceType Type, int Id, int Amount)> Gifts { get; } = [];

    /// <summary>The registered rooms by name. Endpoints use <see cref="Batch.RoomDirectory"/>.</summary>
    public ImmutableDictionary<string, Room> RoomDirectory { get; set; } = [];
}
