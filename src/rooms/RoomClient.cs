using System.Diagnostics.CodeAnalysis;
using System.Runtime.InteropServices;

namespace Orvane.Rooms;

/// <summary>The recipients of a call: all players including the sender, all others, or the master.</summary>
public enum Audience
{
    All,
    Others,
    Master,
}

/// <summary>
/// Client of the room service. A refused request returns false at once; an accepted one reports its outcome through events in a
/// later frame. In offline mode a room is created at once, with the local player as its only member and master. This file has the
/// requests; RoomClient.Responses.cs handles the responses.
/// </summary>
/// <param name="now">The real time of the running game, in seconds.</param>
/// <param name="transport">The transport to the service. If null, every connect is refused.</param>
public sealed partial class RoomClient(Func<double> now, IRoomTransport? transport = null)
{
    private (string Version, RoomCredentials Credentials)? _signIn;
    private Step _step;
    private bool _isOffline;
    private double _roomStart;
    private double _requestedAt;
    private double _lastHeard;
    private double _nextPing;

    public event Action? Connected;
    public event Action? ConnectFailed;

    /// <summary>The connection broke; <see cref="Disconnected"/> follows.</summary>
    public event Action? ConnectionLost;
    public event Action? Disconnected;
    public event Action? LobbyJoined;
    public event Action? LobbyLeft;
    public event Action? RoomCreated;
    public event Action? RoomJoined;
    public event Action? RoomLeft;
    public event Action? CreateRoomFailed;
    public event Action? JoinRoomFailed;
    public event Action<RoomPlayer>? PlayerEntered;
    public event Action<RoomPlayer>? PlayerLeft;
    public event Action<RoomPlayer>? MasterSwitched;

    /// <summary>Raised for a message about a shared object, from another player or from the local one.</summary>
    public event Action<ObjectMessage, RoomPlayer>? Received;

    private enum Step
    {
        None,
        Connecting,
        Disconnecting,
        JoiningLobby,
        CreatingRoom,
        JoiningRoom,
    }

    public Wire Wire { get; } = new();
    public IRoomTransport? Transport => transport;

    /// <summary>State updates per second for shared objects.</summary>
    public int SendRate { get; set; } = 10;

    public bool IsConnected { get; private set; }
    public bool IsInLobby { get; private set; }
    public bool IsInRoom => Room is not null;

    /// <summary>True while a connect, disconnect or join is under way.</summary>
    public bool IsBusy => _step != Step.None;

    /// <summary>Single-player rooms without a service. Changing it leaves the current room; it cannot be set while connected.</summary>
    public bool IsOffline
    {
        get => _isOffline;
        set
        {
            if (_isOffline == value || IsConnected || IsBusy)
                return;
            LeaveRoom();
            _isOffline = value;
        }
    }

    /// <summary>The local player, also outside a room.</summary>
    public RoomPlayer Me { get; } = new(0, RoomIdentity.Unknown);
    public Room? Room { get; private set; }

    [MemberNotNullWhen(true, nameof(Room))]
    public bool IsMaster => Room is not null && Room.Master == Me;

    /// <summary>Seconds since the room was created, the same for all its players; 0 outside a room.</summary>
    public double Time => Room is null ? 0 : now() - _roomStart;

    /// <summary>Why the latest join failed.</summary>
    public RoomRefusal Refusal { get; private set; }

    /// <summary>The lobby's rooms, in a stable order.</summary>
    public IReadOnlyList<ListedRoom> ListedRooms { get; private set; } = [];

    /// <summary>Players of different versions don't see one another's rooms.</summary>
    public bool Connect(string version, RoomCredentials credentials)
    {
        if (transport is null || IsConnected || IsBusy)
            return false;
        IsOffline = false;
        _signIn = (version, credentials);
        _lastHeard = now();
        _step = Step.Connecting;
        transport.Open();
        return true;
    }

    public void Disconnect()
    {
        if (transport is null || !IsConnected && !IsBusy)
            return;
        _step = Step.Disconnecting;
        transport.Close();
    }

    public bool JoinLobby(Lobby lobby) => TryRequest(new EnterLobby(lobby.Name), Step.JoiningLobby);

    /// <summary>Creates a room and enters it. If the name is null, the service generates one.</summary>
    public bool CreateRoom(string? name, RoomOptions options, Lobby? lobby = null)
    {
        if (!IsOffline)
        {
            return TryRequest(
                new CreateRoomRequest(name, lobby?.Name ?? "", Wire.Pack(options.Properties), [.. options.ListedKeys], options.MaxPlayers,
                    options.PublishesUserIds, options.RemovesObjectsOfLeavers, options.IsVisible, Wire.Pack(Me.Properties)),
                Step.CreatingRoom);
        }
        LeaveRoom();
        _roomStart = now();
        Me.Id = 1;
        Enter(new Room(name ?? "", options.MaxPlayers, options.RemovesObjectsOfLeavers, options.Properties) { Master = Me }, [Me]);
        RoomCreated?.Invoke();
        RoomJoined?.Invoke();
        return true;
    }

    public bool JoinRoom(string name)
    {
        Refusal = RoomRefusal.Unknown;
        return TryRequest(new EnterRoom(name, Wire.Pack(Me.Properties)), Step.JoiningRoom);
    }

    /// <summary>Leaves at once, without rejoining the lobby.</summary>
    public void LeaveRoom()
    {
        if (Room is null)
            return;
        SendToService(new LeaveRoom());
        RoomLeft?.Invoke();
        Room = null;
        Me.Id = 0;
    }

    public RoomPlayer? FindPlayer(int id)
    {
        // A loop, because networked objects call this in every frame and a predicate would allocate.
        foreach (var player in CollectionsMarshal.AsSpan(Room?.Members))
        {
            if (player.Id == id)
                return player;
        }
        return null;
    }

    /// <summary>Sets whether others may join and whether the lobby lists the room. Does nothing except on the master.</summary>
    public void SetRoomFlags(bool isOpen, bool isVisible)
    {
        if (!IsMaster)
            return;
        (Room.IsOpen, Room.IsVisible) = (isOpen, isVisible);
        SendToService(new RoomFlags(isOpen, isVisible));
    }

    /// <summary>Writes these values into the room's table, for all players. Does nothing except on the master.</summary>
    public void SetRoomProperties(Dictionary<string, object?> properties)
    {
        if (!IsMaster)
            return;
        Room.Properties.Merge(properties);
        SendToService(new RoomProperties(Wire.Pack(properties)));
    }

    /// <summary>Writes these values into the local player's table, which all players in the room see.</summary>
    public void SetPlayerProperties(Dictionary<string, object?> properties)
    {
        Me.Properties.Merge(properties);
        if (Room is not null)
            SendToService(new PlayerProperties(Me.Id, Wire.Pack(properties)));
    }

    /// <summary>Hands the master's role to another player of the room; only the master can.</summary>
    public bool SetMaster(RoomPlayer player)
    {
        if (!IsMaster || !player.IsActive || player == Me)
            return false;
        SendToService(new MasterChanged(player.Id));
        SwitchMaster(player);
        return true;
    }

    /// <summary>Has the service take another player out of the room; only the master can.</summary>
    public void RemovePlayer(RoomPlayer player)
    {
        if (IsMaster && player != Me)
            SendToService(new RemovePlayer(player.Id));
    }

    /// <summary>Sends a message about a shared object. If the local player is a recipient, it is received before this returns.</summary>
    public void Send(ObjectMessage message, Audience audience)
    {
        if (Room is null)
            return;
        if (audience == Audience.Master)
        {
            Send(message, Room.Master!);
            return;
        }
        SendToPeers(message, to: 0);
        if (audience == Audience.All)
            Received?.Invoke(message, Me);
    }

    /// <inheritdoc cref="Send(ObjectMessage, Audience)"/>
    public void Send(ObjectMessage message, RoomPlayer player)
    {
        if (Room is null)
            return;
        if (player == Me)
            Received?.Invoke(message, Me);
        else
            SendToPeers(message, player.Id);
    }

    private bool TryRequest(Message message, Step step)
    {
        if (!IsConnected || IsBusy || IsInRoom)
            return false;
        (_step, _requestedAt) = (step, now());
        SendToService(message);
        return true;
    }

    private void SendToService(Message message)
    {
        if (IsConnected)
            transport!.Send(Wire.WriteMessage(message));
    }

    private void SendToPeers(ObjectMessage message, int to)
    {
        if (IsConnected && Room!.Players.Count > 1)
            SendToService(new Relay(Me.Id, to, Wire.WriteMessage(message)));
    }
}
