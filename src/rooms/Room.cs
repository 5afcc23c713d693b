namespace Orvane.Rooms;

/// <summary>A named list of rooms. A player sees only the rooms of the joined lobby.</summary>
public sealed record Lobby(string Name);

/// <summary>Options for creating a room.</summary>
public sealed record RoomOptions
{
    public Dictionary<string, object?> Properties { get; init; } = [];

    /// <summary>The keys of those properties that players in the lobby see.</summary>
    public IReadOnlyCollection<string> ListedKeys { get; init; } = [];

    /// <summary>The player limit; 0 for no limit.</summary>
    public int MaxPlayers { get; init; }

    /// <summary>Whether the players of the room see one another's user ids and player codes.</summary>
    public bool PublishesUserIds { get; init; }

    /// <summary>Whether a leaving player's objects are destroyed. Otherwise they pass to the master.</summary>
    public bool RemovesObjectsOfLeavers { get; init; }

    /// <summary>Whether the lobby lists the room. An unlisted room can still be joined by name.</summary>
    public bool IsVisible { get; init; } = true;
}

/// <summary>Why a player could not join a room.</summary>
public enum RoomRefusal
{
    /// <summary>The connection was lost, or the service did not say.</summary>
    Unknown,
    Missing,

    /// <summary>The master has closed the room to newcomers, because the battle starts.</summary>
    Closed,
    Full,
}

/// <summary>The room that the player is in.</summary>
public sealed class Room
{
    internal Room(string name, int maxPlayers, bool removesObjectsOfLeavers, Dictionary<string, object?> properties)
    {
        Name = name;
        MaxPlayers = maxPlayers;
        RemovesObjectsOfLeavers = removesObjectsOfLeavers;
        Properties = new Dictionary<string, object?>(properties);
    }

    internal List<RoomPlayer> Members { get; } = [];

    public string Name { get; }
    public int MaxPlayers { get; }
    public bool RemovesObjectsOfLeavers { get; }

    /// <summary>Shared by all players. Changes stay local until the master publishes them through the client.</summary>
    public Dictionary<string, object?> Properties { get; }

    /// <summary>Whether others may join.</summary>
    public bool IsOpen { get; internal set; } = true;

    /// <summary>Whether the lobby lists it.</summary>
    public bool IsVisible { get; internal set; } = true;

    /// <summary>In order of joining.</summary>
    public IReadOnlyList<RoomPlayer> Players => Members;
    public RoomPlayer? Master { get; internal set; }
}

public sealed class RoomPlayer(int id, RoomIdentity identity)
{
    /// <summary>Assigned in order of joining, starting with 1 for the creator, and never reused within a room.</summary>
    public int Id { get; internal set; } = id;

    /// <summary>Verified by the service, unlike anything in <see cref="Properties"/>, which the player writes.</summary>
    public RoomIdentity Identity { get; internal set; } = identity;
    public string UserId => Identity.UserId;
    public Dictionary<string, object?> Properties { get; } = [];

    /// <summary>False once the player has left the room.</summary>
    public bool IsActive { get; internal set; } = true;

    /// <summary>Stands in for a player who has already left the room.</summary>
    public static RoomPlayer Departed(int id) => new(id, RoomIdentity.Unknown) { IsActive = false };
}

/// <summary>A room as the lobby shows it.</summary>
public sealed record ListedRoom(string Name, Dictionary<string, object?> Properties, int PlayerCount, int MaxPlayers, bool IsOpen);
