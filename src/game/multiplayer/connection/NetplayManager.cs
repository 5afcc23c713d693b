using Orvane.Rooms;

namespace Orvane;

/// <summary>
/// The screens' entry point for connecting and for listing, creating and joining rooms. Each kind of operation has one pending
/// completion, called once. The hooks belong to the screen that set them last. Survives a restart of the scene.
/// </summary>
public sealed class NetplayManager : Component
{
    /// <summary>Seconds without a battle after which the connection is closed.</summary>
    public const float DisconnectIfUselessTime = 3600;

    /// <summary>Time limit of a connect, in seconds.</summary>
    public const float ConnectionTimeout = 30;

    private static readonly LiveInstance<NetplayManager> Live = new();

    public Action<RoomPlayer>? onNetplayPlayerConnected;
    public Action<RoomPlayer>? onNetplayPlayerDisconnected;

    /// <summary>Called with the new master.</summary>
    public Action<RoomPlayer>? onMasterClientSwitched;

    /// <summary>Called when the connection is lost or closed for being idle.</summary>
    public Action? onConnectionFail;

    private Action<bool>? _connectCompletion;
    private Action<bool>? _joinLobbyCompletion;
    private Action<bool>? _joinRoomCompletion;
    private Action<bool>? _disconnectNetplayCompletion;
    private Routine? _search;

    /// <summary>Null until the game has created it.</summary>
    public static NetplayManager? Instance => Live.Value;

    /// <summary>Whether the last connection was closed for being idle.</summary>
    public bool IsUselessTimeout { get; private set; }

    /// <summary>The room limit of the chosen quest; 0 until the server has sent it.</summary>
    public int MaxRoomCount { get; set; }

    public RoomAdmission Admission { get; private set; } = null!;

    public bool IsProcessing => _search is { IsOver: false } || Client.IsBusy;

    /// <summary>Whether other players may join the room.</summary>
    public bool RoomIsOpen
    {
        set
        {
            if (Client.Room is { } room)
                Client.SetRoomFlags(value, room.IsVisible);
        }
    }

    private static RoomClient Client => Netplay.Client;

    /// <summary>Whether the properties contain every condition with an equal value of the same type.</summary>
    public static bool ValidateConditions(
        IReadOnlyDictionary<string, object?> conditions, IReadOnlyDictionary<string, object?> properties) =>
        conditions.All(condition => properties.TryGetValue(condition.Key, out var value) && Equals(value, condition.Value));

    /// <summary>Connects, closing any existing connection first.</summary>
    public void Connect(Action<bool> completion)
    {
        if (Client.IsConnected)
            Disconnect(_ => BeginConnect(completion));
        else
            BeginConnect(completion);
    }

    public void Disconnect(Action<bool>? completion = null)
    {
        if (RefuseIfBusy(completion))
            return;
        Client.Me.Properties.Clear();
        if (!Client.IsConnected)
        {
            completion?.Invoke(true);
            return;
        }
        _disconnectNetplayCompletion = completion;
        NetplayMessageManager.Instance.DestroyController();
        CancelCalls();
        Client.Disconnect();
    }

    /// <summary>Disconnects even during an operation and drops the hooks and the pending callbacks. For a screen that is left.</summary>
    public void Abort()
    {
        ClearHooks();
        (_connectCompletion, _joinLobbyCompletion, _joinRoomCompletion, _disconnectNetplayCompletion) = (null, null, null, null);
        StopRoutines();
        CancelCalls();
        _search = null;
        if (Client.IsBusy)
            Client.Disconnect();
        else
            Disconnect();
    }

    public void ClearHooks() =>
        (onNetplayPlayerConnected, onNetplayPlayerDisconnected, onMasterClientSwitched, onConnectionFail) = (null, null, null, null);

    /// <summary>Cancels the idle time-out. Call when a battle is about to start.</summary>
    public void UseConnection() => CancelCalls(DisconnectIfUseless);

    public void JoinLobby(Lobby lobby, Action<bool> completion)
    {
        if (Client.JoinLobby(lobby))
            _joinLobbyCompletion = completion;
        else
            completion(false);
    }

    /// <summary>Creates a room that the lobby lists with its properties, unless it is invitation-only.</summary>
    public void CreateRoom(
        string roomName, IReadOnlyDictionary<string, object?> properties, byte maxPlayers, Lobby lobby, Action<bool> completion)
    {
        if (RefuseIfBusy(completion))
            return;
        Create(roomName.Length > 0 ? roomName : NetplayUtil.GenerateShortId(), properties, maxPlayers, lobby, completion);
    }

    /// <summary>Creates an unnamed room, in the lobby or offline.</summary>
    public void CreateRoom(IReadOnlyDictionary<string, object?> conditions, byte maxPlayers, Action<bool> completion)
    {
        if (RefuseIfBusy(completion))
            return;
        if (Client.IsInLobby || Client.IsOffline)
            Create(null, conditions, maxPlayers, null, completion);
        else
            completion(false);
    }

    /// <param name="password">
    /// For a private room. The join succeeds first; if the host rejects the password, the player is then turned away.
    /// </param>
    public void JoinRoom(string roomName, Action<bool>? completion = null, string password = "")
    {
        if (RefuseIfBusy(completion))
            return;
        Admission.Offer(password);
        _joinRoomCompletion = completion;
        if (!Client.JoinRoom(roomName))
            Complete(ref _joinRoomCompletion, false);
    }

    /// <summary>Joins the fullest matching room, checking the lobby once a second for <paramref name="duration"/> seconds.</summary>
    public void JoinRoom(IReadOnlyDictionary<string, object?> conditions, float duration, Action<bool>? completion = null)
    {
        if (RefuseIfBusy(completion))
            return;
        _joinRoomCompletion = completion;
        Admission.Offer("");
        _search = Start(Search(conditions, Time.Real + duration));
    }

    protected override void OnCreated()
    {
        if (Instance is not null)
        {
            Object.Destroy();
            return;
        }
        Live.Value = this;
        Object.IsPersistent = true;

        // Subscribes first, so that a newcomer has this player's messenger before any hook sends it a message.
        _ = Netplay.Objects;
        Admission = Object.Add<RoomAdmission>();

        Client.Connected += OnConnected;
        Client.ConnectFailed += () => Complete(ref _connectCompletion, false);
        Client.ConnectionLost += OnConnectionLost;
        Client.Disconnected += OnDisconnected;
        Client.LobbyJoined += OnJoinedLobby;
        Client.RoomJoined += OnJoinedRoom;
        Client.CreateRoomFailed += () => Complete(ref _joinRoomCompletion, false);
        Client.JoinRoomFailed += () => Complete(ref _joinRoomCompletion, false);
        Client.PlayerEntered += player => onNetplayPlayerConnected?.Invoke(player);
        Client.PlayerLeft += player => onNetplayPlayerDisconnected?.Invoke(player);
        Client.MasterSwitched += player => onMasterClientSwitched?.Invoke(player);
    }

    /// <summary>Clears the completion before calling it, because it may start the next operation.</summary>
    private static void Complete(ref Action<bool>? completion, bool success)
    {
        var waiting = completion;
        completion = null;
        waiting?.Invoke(success);
    }

    private bool RefuseIfBusy(Action<bool>? completion)
    {
        if (!IsProcessing)
            return false;
        Game.Log.Warning("is processing!");
        completion?.Invoke(false);
        return true;
    }

    private void BeginConnect(Action<bool> completion)
    {
        IsUselessTimeout = false;
        if (RefuseIfBusy(completion))
            return;
        if (!Game.Web.IsConnected)
        {
            completion(false);
            return;
        }
        CancelCalls();
        _connectCompletion = completion;
        Client.IsOffline = false;
        Client.Me.Properties.Clear();
        var account = AccountData.Instance;
        if (Client.Connect(ClientConfig.Version, new RoomCredentials(account.clientId, Convert.FromBase64String(account.secret))))
            Call(CheckConnection, ConnectionTimeout, Clock.Real);
        else
            Complete(ref _connectCompletion, false);
    }

    private void CheckConnection()
    {
        if (_connectCompletion is null)
            return;
        Client.Disconnect();
        Complete(ref _connectCompletion, false);
    }

    private void DisconnectIfUseless()
    {
        IsUselessTimeout = true;
        var fail = onConnectionFail;
        onConnectionFail = null;
        fail?.Invoke();
        Disconnect();
    }

    private void Create(
        string? name, IReadOnlyDictionary<string, object?> properties, int maxPlayers, Lobby? lobby, Action<bool> completion)
    {
        _joinRoomCompletion = completion;
        Admission.Require(RoomProperty.IsPrivateRoom(properties) ? RoomProperty.GetSecret(properties) : null);
        var shared = RoomProperty.WithoutSecret(properties);
        var options = new RoomOptions
        {
            Properties = shared,
            ListedKeys = shared.Keys,
            IsVisible = !RoomProperty.IsCloseRoom(properties),
            MaxPlayers = maxPlayers,
            PublishesUserIds = true,
        };
        if (!Client.CreateRoom(name, options, lobby))
            Complete(ref _joinRoomCompletion, false);
    }

    private IEnumerator<Wait> Search(IReadOnlyDictionary<string, object?> conditions, double deadline)
    {
        while (true)
        {
            yield return Wait.Seconds(1, Clock.Real);
            ListedRoom? fullest = null;
            foreach (var room in Client.ListedRooms)
            {
                if (ValidateConditions(conditions, room.Properties) && room.IsOpen && room.PlayerCount < room.MaxPlayers
                    && room.PlayerCount > (fullest?.PlayerCount ?? -1))
                {
                    fullest = room;
                }
            }
            if (fullest is null && Client.IsInLobby && Time.Real <= deadline)
                continue;

            _search = null;
            if (fullest is null || !Client.IsInLobby || !Client.JoinRoom(fullest.Name))
                Complete(ref _joinRoomCompletion, false);
            yield break;
        }
    }

    private void OnConnected()
    {
        Complete(ref _connectCompletion, true);
        Call(DisconnectIfUseless, DisconnectIfUselessTime, Clock.Real);
    }

    /// <summary>A pending join reports the loss in place of the hook, so that the player sees one error dialog, not two.</summary>
    private void OnConnectionLost()
    {
        CancelCalls();
        if (_joinLobbyCompletion is null && _joinRoomCompletion is null)
            onConnectionFail?.Invoke();
        Complete(ref _joinLobbyCompletion, false);
        Complete(ref _joinRoomCompletion, false);
    }

    private void OnDisconnected()
    {
        onConnectionFail = null;
        Complete(ref _disconnectNetplayCompletion, true);
    }

    private void OnJoinedLobby()
    {
        Complete(ref _connectCompletion, false);
        Complete(ref _joinLobbyCompletion, true);
    }

    /// <summary>Creates the messenger first, so that the completion can already send messages.</summary>
    private void OnJoinedRoom()
    {
        NetplayMessageManager.Instance.TryCreateController();
        Admission.OnJoinedRoom();
        Complete(ref _joinRoomCompletion, true);
    }
}
