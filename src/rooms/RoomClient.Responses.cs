namespace Orvane.Rooms;

public sealed partial class RoomClient
{
    /// <summary>Processes the received messages. Call once per frame; all connection events are raised from here.</summary>
    public void Deliver()
    {
        if (transport is null || !IsConnected && !IsBusy)
            return;
        while (_step != Step.Disconnecting && transport.Receive() is { } data)
        {
            _lastHeard = now();
            if (Wire.ReadMessage<Message>(data) is { } message)
                Handle(message);
        }
        if (now() - _lastHeard > RoomLimits.SilenceTimeout)
            transport.Close();
        if (!transport.IsAlive)
        {
            OnConnectionEnded();
        }
        else if (IsConnected && now() >= _nextPing)
        {
            _nextPing = now() + RoomLimits.PingInterval;
            SendToService(new Ping(now()));
        }
    }

    private Dictionary<string, object?> Unpack(object? value) => Wire.Unpack(value as Dictionary<string, object?> ?? []);

    private void Handle(Message message)
    {
        switch (message)
        {
            case Challenge challenge when _step == Step.Connecting && _signIn is var (version, credentials):
                transport!.Send(Wire.WriteMessage(new Hello(version, credentials.ClientId, credentials.Prove(challenge.Nonce))));
                break;
            case Welcome welcome when _step == Step.Connecting:
                Me.Identity = new RoomIdentity(welcome.UserId, welcome.Code);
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
            case RefusalReason refusal when _step == Step.JoiningRoom:
                Refusal = (RoomRefusal)refusal.Reason;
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
        SetRoomTime(entered.Time, _requestedAt);
        Me.Id = entered.Me;

        List<RoomPlayer> players = [.. entered.Players.OfType<object?[]>().Select(ReadPlayer)];
        var room = new Room(entered.Name, entered.MaxPlayers, entered.RemovesObjectsOfLeavers, Unpack(entered.Properties))
        {
            Master = players.Find(player => player.Id == entered.Master),
            IsVisible = entered.IsVisible,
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
                var player = ReadPlayer(entered.Player);
                room.Members.Add(player);
                PlayerEntered?.Invoke(player);
                break;
            // The game's clock skips long frames and would fall behind the other players' for good.
            case Pong pong when Time < pong.RoomTime:
                SetRoomTime(pong.RoomTime, pong.SentAt);
                break;
            case PlayerLeft left when left.Id == Me.Id:
                transport!.Close();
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
                room.Properties.Merge(Unpack(changed.Properties));
                break;
            case PlayerProperties changed when FindPlayer(changed.Id) is { } owner:
                owner.Properties.Merge(Unpack(changed.Properties));
                break;
            case Relay relay when FindPlayer(relay.From) is { } sender && Wire.ReadMessage<ObjectMessage>(relay.Content) is { } content:
                Received?.Invoke(content, sender);
                break;
        }
    }

    private RoomPlayer ReadPlayer(object?[] fields)
    {
        if ((int)fields[0]! == Me.Id)
            return Me;
        var player = new RoomPlayer((int)fields[0]!, new RoomIdentity((string)fields[1]!, (string)fields[2]!));
        player.Properties.Merge(Unpack(fields[3]));
        return player;
    }

    /// <summary>Adopts a room time from a response, assuming that the response took half of the round trip.</summary>
    private void SetRoomTime(double roomTime, double requestedAt) => _roomStart = (now() + requestedAt) / 2 - roomTime;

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
