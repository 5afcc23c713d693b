using System.Numerics;

namespace Orvane.Rooms;

/// <summary>A message between a client and the room service. Every field has a type that <see cref="Wire"/> supports.</summary>
public abstract record Message;

// From client to service.
public sealed record Hello(string Version, string ClientId, byte[] Proof) : Message;
public sealed record Ping(double SentAt) : Message;
public sealed record EnterLobby(string Lobby) : Message;
public sealed record CreateRoomRequest(
    string? Name, string Lobby, Dictionary<string, object?> Properties, string[] ListedKeys, int MaxPlayers,
    bool PublishesUserIds, bool RemovesObjectsOfLeavers, bool IsVisible, Dictionary<string, object?> PlayerProperties) : Message;
public sealed record EnterRoom(string Name, Dictionary<string, object?> PlayerProperties) : Message;
public sealed record LeaveRoom : Message;
public sealed record RemovePlayer(int Id) : Message;

// From service to client.
public sealed record Challenge(byte[] Nonce) : Message;
public sealed record Welcome(string UserId, string Code) : Message;
public sealed record Pong(double SentAt, double RoomTime) : Message;
public sealed record LobbyEntered : Message;

/// <summary>Each room is an array: name, listed properties, player count, player limit, open flag.</summary>
public sealed record LobbyRooms(object?[] Rooms) : Message;

/// <summary>Each player is an array: id, user id, player code, properties. The time is the current room time.</summary>
public sealed record RoomEntered(
    string Name, Dictionary<string, object?> Properties, int MaxPlayers, bool RemovesObjectsOfLeavers, bool IsVisible,
    object?[] Players, int Me, int Master, double Time) : Message;
public sealed record RoomRefused : Message;

/// <summary>
/// Precedes a <see cref="RoomRefused"/> with its <see cref="RoomRefusal"/>. It is a message of its own, because other versions of the
/// client skip a message that they don't know, but reject one with an unknown field.
/// </summary>
public sealed record RefusalReason(int Reason) : Message;
public sealed record PlayerEntered(object?[] Player) : Message;
public sealed record PlayerLeft(int Id) : Message;

// In both directions: the service forwards these to the other players in the room.
public sealed record MasterChanged(int Id) : Message;
public sealed record RoomFlags(bool IsOpen, bool IsVisible) : Message;
public sealed record RoomProperties(Dictionary<string, object?> Properties) : Message;
public sealed record PlayerProperties(int Id, Dictionary<string, object?> Properties) : Message;

/// <summary>Opaque content for the player with the given id, or for all others if that is 0. The service fills in the sender.</summary>
public sealed record Relay(int From, int To, byte[] Content) : Message;

/// <summary>A message between clients about a shared object.</summary>
public abstract record ObjectMessage : Message;

public sealed record ObjectCreated(int View, int Owner, string Template, Vector3 Position, Quaternion Rotation, object?[] Data)
    : ObjectMessage;
public sealed record ObjectDestroyed(int View) : ObjectMessage;
public sealed record ObjectCalled(int View, string Method, object?[] Arguments) : ObjectMessage;

/// <summary>The state of one observed component of an object at a given room time.</summary>
public sealed record ObjectStreamed(int View, int Observed, double Time, object?[] Values) : ObjectMessage;
