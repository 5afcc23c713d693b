namespace Orvane.Rooms;

/// <summary>
/// The server side of rooms: lists them, admits players and relays their messages without interpreting the game's content. Not
/// thread-safe.
/// </summary>
/// <param name="now">Seconds on the service's clock.</param>
public sealed class RoomService(Func<double> now)
{
    private const int MaxNameLength = 100;

    private readonly Wire _wire = new();
    private readonly List<Peer> _peers = [];
    private readonly List<HostedRoom> _rooms = [];

    /// <summary>Registers a new connection. Messages for it are passed to <paramref name="send"/>.</summary>
    public Peer Open(Action<byte[]> send)
    {
        var peer = new Peer(send);
        _peers.Add(peer);
        return peer;
    }

    /// <summary>Unregisters a closed or broken connection.</summary>
    public void Close(Peer peer)
    {
        Leave(peer);
        _peers.Remove(peer);
    }

    /// <summary>Handles one message. Malformed and forbidden messages are ignored.</summary>
    public void Receive(Peer peer, byte[] data)
    {
        switch (_wire.ReadMessage<Message>(data))
        {
            case Hello hello when peer.Version is null:
                (peer.Version, peer.UserId) = (hello.Version, hello.UserId);
                Send(peer, new Welcome());
                break;
            case EnterLobby lobby when peer is { Version: not null, HostedRoom: null }:
                peer.Lobby = lobby.Lobby;
                Send(peer, new LobbyEntered());
                Send(peer, ListFor(peer));
                break;
            case CreateRoomRequest request when peer is { Version: not null, HostedRoom: null }:
                Create(peer, request);
                break;
            case EnterRoom enter when peer is { Version: not null, HostedRoom: null }:
                var room = _rooms.Find(room => room.Name == enter.Name && room.Version == peer.Version);
                if (room is { IsOpen: true, IsFull: false })
                    Enter(peer, room, enter.PlayerProperties);
                else
                    Send(peer, new RoomRefused());
                break;
            case { } message when peer.HostedRoom is { } here:
                Receive(peer, here, message);
                break;
        }
    }

    private void Receive(Peer peer, HostedRoom room, Message message)
    {
        switch (message)
        {
            case LeaveRoom:
                Leave(peer);
                break;
            case Relay relay:
                Send(room.Peers.Where(other => other != peer && (relay.To == 0 || other.Id == relay.To)), relay with { From = peer.Id });
                break;
            case PlayerProperties changed:
                Merge(changed.Properties, peer.Properties);
                SendToOthers(peer, room, changed with { Id = peer.Id });
                break;
            case RoomProperties changed:
                Merge(changed.Properties, room.Properties);
                SendToOthers(peer, room, changed);
                UpdateLobby(room);
                break;
            case RoomFlags flags when room.Master == peer:
                (room.IsOpen, room.IsVisible) = (flags.IsOpen, flags.IsVisible);
                SendToOthers(peer, room, flags);
                UpdateLobby(room);
                break;
            case MasterChanged changed when room.Master == peer && room.Peers.Find(other => other.Id == changed.Id) is { } master:
                room.Master = master;
                SendToOthers(peer, room, changed);
                break;
        }
    }

    private static void Merge(Dictionary<string, object?> from, Dictionary<string, object?> into)
    {
        foreach (var (key, value) in from)
            into[key] = value;
    }

    private void Create(Peer peer, CreateRoomRequest request)
    {
        var name = request.Name ?? Guid.NewGuid().ToString();
        if (name.Length > MaxNameLength || _rooms.Exists(room => room.Name == name))
        {
            Send(peer, new RoomRefused());
            return;
        }
        var room = new HostedRoom(name, peer.Version!, request, now()) { Master = peer };
        _rooms.Add(room);
        Enter(peer, room, request.PlayerProperties);
    }

    private void Enter(Peer peer, HostedRoom room, Dictionary<string, object?> properties)
    {
        peer.Lobby = null;
        peer.HostedRoom = room;
        peer.Id = ++room.LastId;
        peer.Properties = properties;
        room.Peers.Add(peer);
        SendToOthers(peer, room, new PlayerEntered(peer.Id, room.PublishedUserId(peer), properties));
        Send(peer, new RoomEntered(
            room.Name, room.Properties, room.MaxPlayers, room.RemovesObjectsOfLeavers,
            [.. room.Peers.Select(other => new object?[] { other.Id, room.PublishedUserId(other), other.Properties })],
            peer.Id, room.Master.Id, now() - room.Start));
        UpdateLobby(room);
    }

    private void Leave(Peer peer)
    {
        if (peer.HostedRoom is not { } room)
            return;
        peer.HostedRoom = null;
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
        UpdateLobby(room);
    }

    /// <summary>Sends the current room list to every client in the room's lobby.</summary>
    private void UpdateLobby(HostedRoom room)
    {
        foreach (var peer in _peers)
        {
            if (peer.Lobby == room.Lobby && peer.Version == room.Version)
                Send(peer, ListFor(peer));
        }
    }

    private LobbyRooms ListFor(Peer peer) =>
        new([.. _rooms.Where(room => room.IsVisible && room.Lobby == peer.Lobby && room.Version == peer.Version)
            .Select(room => room.Listing)]);

    private void SendToOthers(Peer peer, HostedRoom room, Message message) => Send(room.Peers.Where(other => other != peer), message);

    private void Send(Peer peer, Message message) => peer.Send(_wire.WriteMessage(message));

    private void Send(IEnumerable<Peer> peers, Message message)
    {
        byte[]? data = null;
        foreach (var peer in peers)
            peer.Send(data ??= _wire.WriteMessage(message));
    }

    /// <summary>One connected client.</summary>
    public sealed class Peer
    {
        internal Peer(Action<byte[]> send) => Send = send;

        internal Action<byte[]> Send { get; }

        /// <summary>Null until the client has sent <see cref="Hello"/>.</summary>
        internal string? Version { get; set; }
        internal string UserId { get; set; } = "";
        internal string? Lobby { get; set; }
        internal HostedRoom? HostedRoom { get; set; }
        internal int Id { get; set; }
        internal Dictionary<string, object?> Properties { get; set; } = [];
    }

    /// <summary>The service's state of one room.</summary>
    internal sealed class HostedRoom(string name, string version, CreateRoomRequest request, double start)
    {
        public string Name { get; } = name;
        public string Version { get; } = version;
        public string Lobby { get; } = request.Lobby;
        public double Start { get; } = start;
        public int MaxPlayers { get; } = request.MaxPlayers;
        public bool RemovesObjectsOfLeavers { get; } = request.RemovesObjectsOfLeavers;
        public Dictionary<string, object?> Properties { get; } = request.Properties;
        public List<Peer> Peers { get; } = [];
        public required Peer Master { get; set; }
        public int LastId { get; set; }
        public bool IsOpen { get; set; } = true;
        public bool IsVisible { get; set; } = true;
        public bool IsFull => MaxPlayers > 0 && Peers.Count >= MaxPlayers;

        /// <inheritdoc cref="LobbyRooms"/>
        public object?[] Listing =>
        [
            Name, Properties.Where(property => request.ListedKeys.Contains(property.Key)).ToDictionary(), Peers.Count, MaxPlayers, IsOpen,
        ];

        public string PublishedUserId(Peer peer) => request.PublishesUserIds ? peer.UserId : "";
    }
}
