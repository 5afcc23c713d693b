namespace Orvane.Rooms;

/// <summary>
/// The server side of rooms: lists them, admits players and relays their messages without interpreting the game's content. Not
/// thread-safe.
/// </summary>
/// <param name="now">Seconds on the service's clock.</param>
public sealed class RoomService(Func<double> now)
{
    private const int LongestName = 100;

    private readonly Wire _wire = new();
    private readonly List<Guest> _guests = [];
    private readonly List<Hall> _halls = [];

    /// <summary>Registers a new connection. Messages for it are passed to <paramref name="send"/>.</summary>
    public Guest Open(Action<byte[]> send)
    {
        var guest = new Guest(send);
        _guests.Add(guest);
        return guest;
    }

    /// <summary>Unregisters a closed or broken connection.</summary>
    public void Close(Guest guest)
    {
        LeaveHall(guest);
        _guests.Remove(guest);
    }

    /// <summary>Handles one message. Malformed and forbidden messages are ignored.</summary>
    public void Receive(Guest guest, byte[] data)
    {
        switch (_wire.ReadMessage<Message>(data))
        {
            case Hello hello when guest.Version is null:
                (guest.Version, guest.UserId) = (hello.Version, hello.UserId);
                Tell(guest, new Welcome());
                break;
            case EnterLobby lobby when guest is { Version: not null, Hall: null }:
                guest.Lobby = lobby.Lobby;
                Tell(guest, new LobbyEntered());
                Tell(guest, ListFor(guest));
                break;
            case MakeRoom make when guest is { Version: not null, Hall: null }:
                Make(guest, make);
                break;
            case EnterRoom enter when guest is { Version: not null, Hall: null }:
                var hall = _halls.Find(hall => hall.Name == enter.Name && hall.Version == guest.Version);
                if (hall is { IsOpen: true, IsFull: false })
                    Enter(guest, hall, enter.PlayerProperties);
                else
                    Tell(guest, new RoomRefused());
                break;
            case { } message when guest.Hall is { } here:
                Receive(guest, here, message);
                break;
        }
    }

    private void Receive(Guest guest, Hall hall, Message message)
    {
        switch (message)
        {
            case LeaveRoom:
                LeaveHall(guest);
                break;
            case Parcel parcel:
                Tell(hall.Guests.Where(other => other != guest && (parcel.To == 0 || other.Id == parcel.To)), parcel with { From = guest.Id });
                break;
            case PlayerProperties changed:
                Merge(changed.Properties, guest.Properties);
                TellOthers(guest, hall, changed with { Id = guest.Id });
                break;
            case RoomProperties changed:
                Merge(changed.Properties, hall.Properties);
                TellOthers(guest, hall, changed);
                ShowLobby(hall);
                break;
            case RoomFlags flags when hall.Master == guest:
                (hall.IsOpen, hall.IsVisible) = (flags.IsOpen, flags.IsVisible);
                TellOthers(guest, hall, flags);
                ShowLobby(hall);
                break;
            case MasterChanged changed when hall.Master == guest && hall.Guests.Find(other => other.Id == changed.Id) is { } master:
                hall.Master = master;
                TellOthers(guest, hall, changed);
                break;
        }
    }

    private static void Merge(Dictionary<string, object?> from, Dictionary<string, object?> into)
    {
        foreach (var (key, value) in from)
            into[key] = value;
    }

    private void Make(Guest guest, MakeRoom make)
    {
        var name = make.Name ?? Guid.NewGuid().ToString();
        if (name.Length > LongestName || _halls.Exists(hall => hall.Name == name))
        {
            Tell(guest, new RoomRefused());
            return;
        }
        var hall = new Hall(name, guest.Version!, make, now()) { Master = guest };
        _halls.Add(hall);
        Enter(guest, hall, make.PlayerProperties);
    }

    private void Enter(Guest guest, Hall hall, Dictionary<string, object?> properties)
    {
        guest.Lobby = null;
        guest.Hall = hall;
        guest.Id = ++hall.LastId;
        guest.Properties = properties;
        hall.Guests.Add(guest);
        TellOthers(guest, hall, new PlayerEntered(guest.Id, hall.ShownIdOf(guest), properties));
        Tell(guest, new RoomEntered(
            hall.Name, hall.Properties, hall.MaxPlayers, hall.RemovesObjectsOfLeavers,
            [.. hall.Guests.Select(other => new object?[] { other.Id, hall.ShownIdOf(other), other.Properties })],
            guest.Id, hall.Master.Id, now() - hall.Start));
        ShowLobby(hall);
    }

    private void LeaveHall(Guest guest)
    {
        if (guest.Hall is not { } hall)
            return;
        guest.Hall = null;
        hall.Guests.Remove(guest);
        Tell(hall.Guests, new PlayerLeft(guest.Id));
        if (hall.Guests.Count == 0)
        {
            _halls.Remove(hall);
        }
        else if (hall.Master == guest)
        {
            hall.Master = hall.Guests[0];
            Tell(hall.Guests, new MasterChanged(hall.Master.Id));
        }
        ShowLobby(hall);
    }

    /// <summary>Sends the current room list to every client in the room's lobby.</summary>
    private void ShowLobby(Hall hall)
    {
        foreach (var guest in _guests)
        {
            if (guest.Lobby == hall.Lobby && guest.Version == hall.Version)
                Tell(guest, ListFor(guest));
        }
    }

    private LobbyRooms ListFor(Guest guest) =>
        new([.. _halls.Where(hall => hall.IsVisible && hall.Lobby == guest.Lobby && hall.Version == guest.Version).Select(hall => hall.Listing)]);

    private void TellOthers(Guest guest, Hall hall, Message message) => Tell(hall.Guests.Where(other => other != guest), message);

    private void Tell(Guest guest, Message message) => guest.Send(_wire.WriteMessage(message));

    private void Tell(IEnumerable<Guest> guests, Message message)
    {
        byte[]? data = null;
        foreach (var guest in guests)
            guest.Send(data ??= _wire.WriteMessage(message));
    }

    /// <summary>One connected client.</summary>
    public sealed class Guest
    {
        internal Guest(Action<byte[]> send) => Send = send;

        internal Action<byte[]> Send { get; }

        /// <summary>Null until the client has sent <see cref="Hello"/>.</summary>
        internal string? Version { get; set; }
        internal string UserId { get; set; } = "";
        internal string? Lobby { get; set; }
        internal Hall? Hall { get; set; }
        internal int Id { get; set; }
        internal Dictionary<string, object?> Properties { get; set; } = [];
    }

    /// <summary>The service's state of one room.</summary>
    internal sealed class Hall(string name, string version, MakeRoom make, double start)
    {
        public string Name { get; } = name;
        public string Version { get; } = version;
        public string Lobby { get; } = make.Lobby;
        public double Start { get; } = start;
        public int MaxPlayers { get; } = make.MaxPlayers;
        public bool RemovesObjectsOfLeavers { get; } = make.RemovesObjectsOfLeavers;
        public Dictionary<string, object?> Properties { get; } = make.Properties;
        public List<Guest> Guests { get; } = [];
        public required Guest Master { get; set; }
        public int LastId { get; set; }
        public bool IsOpen { get; set; } = true;
        public bool IsVisible { get; set; } = true;
        public bool IsFull => MaxPlayers > 0 && Guests.Count >= MaxPlayers;

        /// <inheritdoc cref="LobbyRooms"/>
        public object?[] Listing =>
        [
            Name, Properties.Where(property => make.ListedKeys.Contains(property.Key)).ToDictionary(), Guests.Count, MaxPlayers, IsOpen,
        ];

        public string ShownIdOf(Guest guest) => make.PublishesUserIds ? guest.UserId : "";
    }
}
