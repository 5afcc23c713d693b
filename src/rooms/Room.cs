namespace Orvane.Rooms;

/// <summary>Where rooms are listed. A player sees the rooms of the lobby that he has joined.</summary>
public sealed record Lobby(string Name);

/// <summary>What a room is made with.</summary>
public sealed record RoomOptions
{
    public Dictionary<string, object?> Properties { get; init; } = [];

    /// <summary>The keys of those properties that players in the lobby see.</summary>
    public IReadOnlyCollection<string> ListedKeys { get; init; } = [];

    /// <summary>How many players find room; 0 for any number.</summary>
    public int MaxPlayers { get; init; }

    /// <summary>Whether the players of the room see one another's user ids.</summary>
    public bool PublishesUserIds { get; init; }

    /// <summary>Whether the objects of a player who leaves go with him. Else they become the master's.</summary>
    public bool RemovesObjectsOfLeavers { get; init; }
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

    /// <summary>Shared by all players. A change here stays here until it is published through the client.</summary>
    public Dictionary<string, object?> Properties { get; }

    /// <summary>Whether others may join.</summary>
    public bool IsOpen { get; internal set; } = true;

    /// <summary>Whether the lobby lists it.</summary>
    public bool IsVisible { get; internal set; } = true;

    /// <summary>In the order in which they came.</summary>
    public IReadOnlyList<RoomPlayer> Players => Members;
    public RoomPlayer? Master { get; internal set; }
}

public sealed class RoomPlayer(int id, string userId)
{
    /// <summary>Rises with every player who enters; 1 is who made the room. No id comes twice in a room.</summary>
    public int Id { get; internal set; } = id;
    public string UserId { get; internal set; } = userId;
    public Dictionary<string, object?> Properties { get; } = [];

    /// <summary>False once he has left the room.</summary>
    public bool IsActive { get; internal set; } = true;
}

/// <summary>A room as the lobby shows it.</summary>
public sealed record ListedRoom(string Name, Dictionary<string, object?> Properties, int PlayerCount, int MaxPlayers, bool IsOpen);
