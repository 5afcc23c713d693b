using System.Numerics;

namespace Orvane.Rooms;

/// <summary>
/// What travels between the players and the room service. Every part of a message is a value that <see cref="Wire"/> knows.
/// </summary>
public abstract record Message;

/// <summary>A player to the service.</summary>
public sealed record Hello(string Version, string UserId) : Message;
public sealed record EnterLobby(string Lobby) : Message;
public sealed record MakeRoom(
    string? Name, string Lobby, Dictionary<string, object?> Properties, string[] ListedKeys, int MaxPlayers,
    bool PublishesUserIds, bool RemovesObjectsOfLeavers, Dictionary<string, object?> PlayerProperties) : Message;
public sealed record EnterRoom(string Name, Dictionary<string, object?> PlayerProperties) : Message;
public sealed record LeaveRoom : Message;

/// <summary>The service to a player.</summary>
public sealed record Welcome : Message;
public sealed record LobbyEntered : Message;

/// <summary>Each room is an array: name, listed properties, players, most players, open.</summary>
public sealed record LobbyRooms(object?[] Rooms) : Message;

/// <summary>Each player is an array: id, user id, properties. The time is that of the room's clock.</summary>
public sealed record RoomEntered(
    string Name, Dictionary<string, object?> Properties, int MaxPlayers, bool RemovesObjectsOfLeavers, object?[] Players,
    int Me, int Master, double Time) : Message;
public sealed record RoomRefused : Message;
public sealed record PlayerEntered(int Id, string UserId, Dictionary<string, object?> Properties) : Message;
public sealed record PlayerLeft(int Id) : Message;

/// <summary>Both ways; the service hands them on to the others in the room.</summary>
public sealed record MasterChanged(int Id) : Message;
public sealed record RoomFlags(bool IsOpen, bool IsVisible) : Message;
public sealed record RoomProperties(Dictionary<string, object?> Properties) : Message;
public sealed record PlayerProperties(int Id, Dictionary<string, object?> Properties) : Message;

/// <summary>From player to player: to the one of this id, or to all others. The service fills in the sender.</summary>
public sealed record Parcel(int From, int To, byte[] Content) : Message;

/// <summary>What players tell one another about the objects that they share.</summary>
public abstract record ObjectMessage : Message;

public sealed record ObjectMade(int View, int Owner, string Template, Vector3 Position, Quaternion Rotation, object?[] Data) : ObjectMessage;
public sealed record ObjectDestroyed(int View) : ObjectMessage;
public sealed record ObjectCalled(int View, string Method, object?[] Arguments) : ObjectMessage;

/// <summary>The state of an object at a moment of the room's clock; one record for each component that is observed.</summary>
public sealed record ObjectStreamed(int View, int Observed, double Time, object?[] Values) : ObjectMessage;
