namespace Orvane.Rooms;

/// <summary>
/// The server side of rooms: lists them, admits players and relays their messages without interpreting the game's content. A client
/// that fails to sign in, sends a malformed message or exceeds a <see cref="RoomLimits"/> value is dropped. Thread-safe.
/// </summary>
/// <param name="now">A monotonic clock, in seconds.</param>
/// <param name="signIn">Checks a client's answer to the nonce it was sent, and returns its identity or null.</param>
public sealed class RoomService(Func<double> now, Func<Hello, byte[], RoomIdentity?> signIn)
{
    private const int MaxNameLength = 100;

    private readonly Lock _lock = new();
    private readonly Wire _wire = new();
    private readonly List<RoomPeer> _peers = [];
    private readonly List<HostedRoom> _rooms = [];

    /// <summary>Registers a new connection. The callbacks must neither block nor call back into the service.</summary>
    /// <param name="close">Called when the service drops the client.</param>
    public RoomPeer Open(Action<byte[]> send, Action close)
    {
        lock (_lock)
        {
            var peer = new RoomPeer(send, close, now());
            _peers.Add(peer);
            Send(peer, new Challenge(peer.Nonce));
            return peer;
        }
    }

    /// <summary>Ends a connection and takes its player out of the room. Does nothing if it has already ended.</summary>
    public void Close(RoomPeer peer)
    {
        lock (_lock)
        {
            if (!_peers.Remove(peer))
                return;
            Leave(peer);
            peer.Close();
        }
    }

    public bool HasRoom(string name)
    {
        lock (_lock)
            return _rooms.Exists(room => room.Name == name);
    }

    public bool HasMember(string roomName, string userId)
    {
        lock (_lock)
            return _peers.Exists(peer => peer.Room?.Name == roomName && peer.Identity!.UserId == userId);
    }

    public bool HasMaster(string roomName, string userId)
    {
        lock (_lock)
            return _rooms.Exists(room => room.Name == roomName && room.Master.Identity!.UserId == userId);
    }

    /// <summary>Drops silent clients and sends changed room lists. Call several times a second.</summary>
    public void Tick()
    {
        lock (_lock)
        {
            // Allocates nothing as long as nothing happens, because tours call it in every frame.
            var hasStaleLists = false;
            for (var i = _peers.Count - 1; i >= 0; i--)
            {
                _peers[i].HasNewList = false;
                if (now() - _peers[i].LastHeard > RoomLimits.SilenceTimeout)
                    Close(_peers[i]);
                else
                    hasStaleLists |= _peers[i].IsListStale;
            }
            if (hasStaleLists)
                SendStaleLists();
        }
    }

    /// <summary>Handles one message. Calls for the same client must not overlap.</summary>
    public void Receive(RoomPeer peer, byte[] data)
    {
        var message = data.Length <= RoomLimits.MaxMessageBytes ? _wire.ReadMessage<Message>(data) : null;
        // Outside the lock: signing in takes the game server's lock, and the game server queries rooms while holding it.
        var identity = message is Hello hello && peer.Identity is null ? signIn(hello, peer.Nonce) : null;
        lock (_lock)
        {
            if (!_peers.Contains(peer))
                return;
            if (identity is not null)
                Admit(peer, identity, ((Hello)message!).Version);
            else if (message is null || peer.Identity is null || !peer.TryCharge(data.Length, now()) || !TryHandle(peer, message))
                Close(peer);
        }
    }

    private void Admit(RoomPeer peer, RoomIdentity identity, string version)
    {
        // A player who reconnects must not find the seat or the room name taken by the broken connection.
        if (_peers.Find(other => other.Identity?.UserId == identity.UserId) is { } previous)
            Close(previous);
        (peer.Identity, peer.Version) = (identity, version);
        Send(peer, new Welcome(identity.UserId, identity.Code));
    }

    /// <returns>False if the client must be dropped.</returns>
    private bool TryHandle(RoomPeer peer, Message message)
    {
        switch (message)
        {
            case Ping ping:
                Send(peer, new Pong(ping.SentAt, peer.Room is null ? 0 : now() - peer.Room.Start));
                return true;
            case var _ when peer.Room is { } room:
                return TryHandleInRoom(peer, room, message);
            case EnterLobby lobby:
                peer.Lobby = lobby.Lobby;
                Send(peer, new LobbyEntered());
                peer.IsListStale = true;
                if (!peer.HasNewList)
                    SendRoomList([peer]);
                return true;
            case CreateRoomRequest request when Fits(request.Properties) && Fits(request.PlayerProperties):
                Create(peer, request);
                return true;
            case EnterRoom enter when Fits(enter.PlayerProperties):
                Join(peer, enter);
                return true;
            default:
                // Room messages may still be in flight from a player who was just removed.
                return message is not (CreateRoomRequest or EnterRoom);
        }
    }

    /// <summary>A master's message from another player is ignored, not punished: the role may have changed while it was sent.</summary>
    private bool TryHandleInRoom(RoomPeer peer, HostedRoom room, Message message)
    {
        var isMaster = room.Master == peer;
        switch (message)
        {
            case LeaveRoom:
                Leave(peer);
                break;
            case Relay relay:
                Send(room.Peers.Where(other => other != peer && (relay.To == 0 || other.Id == relay.To)), relay with { From = peer.Id });
                break;
            case PlayerProperties changed:
                if (!TryMerge(peer.Properties, changed.Properties))
                    return false;
                SendToOthers(peer, room, changed with { Id = peer.Id });
                break;
            case RoomProperties changed when isMaster:
                if (!TryMerge(room.Properties, changed.Properties))
                    return false;
                SendToOthers(peer, room, changed);
                MarkListStale(room);
                break;
            case RoomFlags flags when isMaster:
                (room.IsOpen, room.IsVisible) = (flags.IsOpen, flags.IsVisible);
                SendToOthers(peer, room, flags);
                MarkListStale(room);
                break;
            case MasterChanged changed when isMaster && room.Find(changed.Id) is { } master:
                room.Master = master;
                SendToOthers(peer, room, changed);
                break;
            case RemovePlayer removal when isMaster && room.Find(removal.Id) is { } removed:
                Send(removed, new PlayerLeft(removed.Id));
                Leave(removed);
                break;
        }
        return true;
    }

    /// <summary>
    /// Whether the members can read a property table. Clients send it packed (see <see cref="Wire.Pack"/>); any other value could nest too
    /// deeply for the message that forwards it.
    /// </summary>
    private bool Fits(Dictionary<string, object?> table) =>
        table.Values.All(value => value is byte[]) && _wire.Write(table).Length <= RoomLimits.MaxTableBytes;

    private bool TryMerge(Dictionary<string, object?> table, Dictionary<string, object?> changes)
    {
        var merged = new Dictionary<string, object?>(table);
        merged.Merge(changes);
        if (!Fits(merged))
            return false;
        table.Merge(changes);
        return true;
    }

    private void Create(RoomPeer peer, CreateRoomRequest request)
    {
        var name = request.Name ?? Guid.NewGuid().ToString();
        if (name.Length > MaxNameLength || request.Name is not null && IsReservedForOther(peer, name) || HasRoom(name))
        {
            Send(peer, new RoomRefused());
            return;
        }
        var room = new HostedRoom(name, peer.Version, request, now()) { Master = peer };
        _rooms.Add(room);
        Enter(peer, room, request.PlayerProperties);
    }

    /// <summary>
    /// A listed room is named after its host's user id, so only the host may take such a name. All user ids are equally long, and the
    /// other names are shorter.
    /// </summary>
    private static bool IsReservedForOther(RoomPeer peer, string name) =>
        peer.Identity!.UserId is var own && name.Length >= own.Length && !name.StartsWith(own, StringComparison.Ordinal);

    private void Join(RoomPeer peer, EnterRoom request)
    {
        var found = _rooms.Find(room => room.Name == request.Name);
        if (found is { IsOpen: true, IsFull: false } && found.Version == peer.Version)
        {
            Enter(peer, found, request.PlayerProperties);
            return;
        }
        var reason = found switch
        {
            null => RoomRefusal.Missing,
            _ when found.Version != peer.Version => RoomRefusal.Unknown,
            { IsOpen: false } => RoomRefusal.Closed,
            _ => RoomRefusal.Full,
        };
        Send(peer, new RefusalReason((int)reason));
        Send(peer, new RoomRefused());
    }

    private void Enter(RoomPeer peer, HostedRoom room, Dictionary<string, object?> properties)
    {
        (peer.Lobby, peer.IsListStale) = (null, false);
        (peer.Room, peer.Id, peer.Properties) = (room, ++room.LastId, properties);
        room.Peers.Add(peer);
        SendToOthers(peer, room, new PlayerEntered(room.Describe(peer)));
        Send(peer, new RoomEntered(
            room.Name, room.Properties, room.MaxPlayers, room.RemovesObjectsOfLeavers, room.IsVisible,
            [.. room.Peers.Select(room.Describe)], peer.Id, room.Master.Id, now() - room.Start));
        MarkListStale(room);
    }

    private void Leave(RoomPeer peer)
    {
        if (peer.Room is not { } room)
            return;
        peer.Room = null;
        room.Peers.Remove(peer);
        Send(room.Peers, new PlayerLeft(peer.Id));
        if (room.Peers.Count == 0)
        {
            _rooms.Remove(room);
        }
        else if (room.Master == peer)
        {
            room.Master = room.Peers[0];
            Send(room.Peers, new MasterChanged(room.Master.Id));
        }
        MarkListStale(room);
    }

    /// <summary>Lists go out on the next tick, so a room that changes rapidly cannot flood its whole lobby.</summary>
    private void MarkListStale(HostedRoom room)
    {
        foreach (var peer in _peers)
            peer.IsListStale |= peer.Lobby == room.Lobby && peer.Version == room.Version;
    }

    private void SendStaleLists()
    {
        foreach (var lobby in _peers.Where(peer => peer.IsListStale).GroupBy(peer => (peer.Lobby, peer.Version)))
            SendRoomList([.. lobby]);
    }

    /// <param name="peers">Players of the same game version in the same lobby.</param>
    private void SendRoomList(RoomPeer[] peers)
    {
        foreach (var peer in peers)
            (peer.IsListStale, peer.HasNewList) = (false, true);
        var listed = _rooms.Where(room => room.IsVisible && room.Lobby == peers[0].Lobby && room.Version == peers[0].Version);
        Send(peers, new LobbyRooms([.. listed.Select(room => room.Listing)]));
    }

    private void SendToOthers(RoomPeer peer, HostedRoom room, Message message) => Send(room.Peers.Where(other => other != peer), message);

    private void Send(RoomPeer peer, Message message) => peer.Send(_wire.WriteMessage(message));

    private void Send(IEnumerable<RoomPeer> peers, Message message)
    {
        byte[]? data = null;
        foreach (var peer in peers)
            peer.Send(data ??= _wire.WriteMessage(message));
    }
}
