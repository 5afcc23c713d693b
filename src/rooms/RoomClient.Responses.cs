namespace Orvane.Rooms;

public sealed partial class RoomClient
{
    /// <summary>Processes the received messages. Call once per frame; all connection events are raised from here.</summary>
    public void Deliver()
    {
        if (transport is null || !IsConnected && !IsBusy)
            return;
        if (transport.IsOpen && _greeting.TryDequeue(out var hello))
            transport.Send(Wire.WriteMessage(hello));
        while (_step != Step.Disconnecting && transport.TryReceive(out var data))
        {
            if (Wire.ReadMessage<Message>(data) is { } message)
                Handle(message);
        }
        if (!transport.IsAlive)
            OnConnectionEnded();
    }

    private Dictionary<string, object?> Unpack(object? value) => Wire.Unpack(value as Dictionary<string, object?> ?? []);

    private void Handle(Message message)
    {
        switch (message)
        {
            case Welcome when _step == Step.Connecting:
                _step = Step.None;
                IsConnected = true;
                Connected?.Invoke();
                break;
            case LobbyEntered when _step == Step.JoiningLobby:
                _step = Step.None;
                IsInLobby = true;
                LobbyJoined?.Invoke();
                break;
            case LobbyRooms lobby:
                ListedRooms = [.. lobby.Rooms.OfType<object?[]>().Select(room =>
                    new ListedRoom((string)room[0]!, Unpack(room[1]), (int)room[2]!, (int)room[3]!, (bool)room[4]!))];
                break;
            case RoomEntered entered when _step is Step.CreatingRoom or Step.JoiningRoom:
                Handle(entered);
                break;
            case RoomRefused when _step is Step.CreatingRoom or Step.JoiningRoom:
                var failed = _step == Step.CreatingRoom ? CreateRoomFailed : JoinRoomFailed;
                _step = Step.None;
                failed?.Invoke();
                break;
            default:
                if (Room is not null)
                    Handle(message, Room);
                break;
        }
    }

    private void Handle(RoomEntered entered)
    {
        var wasCreating = _step == Step.CreatingRoom;
        _step = Step.None;
        _roomStart = now() - entered.Time;
        Me.Id = entered.Me;

        var players = new List<RoomPlayer>();
        foreach (var player in entered.Players.OfType<object?[]>())
        {
            var id = (int)player[0]!;
            players.Add(id == Me.Id ? Me : new RoomPlayer(id, (string)player[1]!));
            Merge(Unpack(player[2]), players[^1].Properties);
        }
        var room = new Room(entered.Name, entered.MaxPlayers, entered.RemovesObjectsOfLeavers, Unpack(entered.Properties))
        {
            Master = players.Find(player => player.Id == entered.Master),
        };
        if (IsInLobby)
        {
            IsInLobby = false;
            ListedRooms = [];
            LobbyLeft?.Invoke();
        }
        Enter(room, players);
        if (wasCreating)
            RoomCreated?.Invoke();
        RoomJoined?.Invoke();
    }

    private void Handle(Message message, Room room)
    {
        switch (message)
        {
            case PlayerEntered entered:
                var player = new RoomPlayer(entered.Id, entered.UserId);
                Merge(Unpack(entered.Properties), player.Properties);
                room.Members.Add(player);
                PlayerEntered?.Invoke(player);
                break;
            case PlayerLeft left when FindPlayer(left.Id) is { } leaver:
                leaver.IsActive = false;
                room.Members.Remove(leaver);
                PlayerLeft?.Invoke(leaver);
                break;
            case MasterChanged changed when FindPlayer(changed.Id) is { } master:
                SwitchMaster(master);
                break;
            case RoomFlags flags:
                (room.IsOpen, room.IsVisible) = (flags.IsOpen, flags.IsVisible);
                break;
            case RoomProperties changed:
                Merge(Unpack(changed.Properties), room.Properties);
                break;
            case PlayerProperties changed when FindPlayer(changed.Id) is { } owner:
                Merge(Unpack(changed.Properties), owner.Properties);
                break;
            case Relay relay when FindPlayer(relay.From) is { } sender && Wire.ReadMessage<ObjectMessage>(relay.Content) is { } content:
                Received?.Invoke(content, sender);
                break;
        }
    }

    private void Enter(Room room, List<RoomPlayer> players)
    {
        Room = room;
        room.Members.AddRange(players);
    }

    private void SwitchMaster(RoomPlayer player)
    {
        Room!.Master = player;
        MasterSwitched?.Invoke(player);
    }

    /// <summary>Handles the end of the connection, whether it was requested, a failed connect or a loss.</summary>
    private void OnConnectionEnded()
    {
        var step = _step;
        var wasConnected = IsConnected;
        _step = Step.None;
        IsConnected = IsInLobby = false;
        ListedRooms = [];
        LeaveRoom();
        if (step == Step.Connecting)
            ConnectFailed?.Invoke();
        else if (wasConnected && step != Step.Disconnecting)
            ConnectionLost?.Invoke();
        if (wasConnected || step == Step.Disconnecting)
            Disconnected?.Invoke();
    }
}
