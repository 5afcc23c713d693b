using Orvane.Assets;
using Orvane.Rooms;

namespace Orvane.RoomSelects;

/// <summary>The view of the nearby room list. It adds rooms from the lobby once a second and removes them only on a reset.</summary>
public sealed class RoomSelect : RootObject
{
    /// <summary>The most rooms added in one pass, and the number of panels at which passes stop adding.</summary>
    public const int MaxRoomCount = 5;

    private readonly Picture _stageElement = null!;
    private readonly Text _stageTitle = null!;
    private readonly Picture _areaBg = null!;
    private readonly GameObject _roomPanelRoot = null!;
    private readonly Template _roomPanel = null!;
    private readonly GameObject _emptyNotice = null!;

    private readonly Dictionary<string, RoomPanel> _roomPanels = [];
    private QuestParameter _questParameter = null!;
    private bool _onlyFreeRoom;

    private static NetplayManager Manager => NetplayManager.Instance!;

    /// <summary>The nearest rooms, by distance in degrees.</summary>
    public static ListedRoom[] FindNearest(IEnumerable<ListedRoom> rooms, float latitude, float longitude) =>
    [
        .. rooms.OrderBy(room => float.Hypot(
            RoomProperty.GetLatitude(room.Properties) - latitude, RoomProperty.GetLongitude(room.Properties) - longitude))
            .Take(MaxRoomCount),
    ];

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _questParameter = (QuestParameter)parameter!;
        QuestHelper.SetChapterTitle(_stageTitle, _stageElement, _questParameter.Chapter!);
        if (!_questParameter.IsChallenge)
            _areaBg.Sprite = _questParameter.Area?.AreaSelectBg ?? _areaBg.Sprite;
        base.WillAppear(parameter, completion);
    }

    public override void Appear()
    {
        MusicHelper.PlayMainBGM();
        Search();
    }

    private void Search()
    {
        LoadingPopupController.Create(GetType(), null);
        Location.Instance.Search(isFound =>
        {
            if (!isFound)
            {
                LoadingPopupController.Complete(GetType());
                PopupHelper.PopupLocationError(Close);
            }
            else if (Netplay.Client.IsInLobby)
            {
                OnJoinedLobby(true);
            }
            else
            {
                Manager.Connect(OnConnected);
            }
        });
    }

    private void OnConnected(bool isConnected)
    {
        if (isConnected)
            Manager.JoinLobby(_questParameter.Lobby, OnJoinedLobby);
        else
            OnJoinedLobby(false);
    }

    private void OnJoinedLobby(bool isJoined)
    {
        LoadingPopupController.Complete(GetType());
        if (!isJoined)
        {
            OnConnectionFail();
            return;
        }
        Manager.onConnectionFail = OnConnectionFail;
        Start(KeepRefreshing());
    }

    private void OnConnectionFail()
    {
        if (Manager.IsUselessTimeout)
            PopupHelper.PopupNetplayRoomTimeout(Close);
        else
            PopupHelper.PopupNetplayConnectionError(Close);
    }

    private void Close() => GetController<RoomSelectController>().OnClose();

    private IEnumerator<Wait> KeepRefreshing()
    {
        var pause = Wait.Seconds(1, Clock.Real);
        while (true)
        {
            var rooms = Netplay.Client.IsConnected && _roomPanels.Count < MaxRoomCount
                ? FindNearest(Netplay.Client.ListedRooms.Where(IsNewCandidate), Location.Instance.Latitude, Location.Instance.Longitude)
                : [];
            if (rooms.Length > 0)
            {
                var isLoaded = false;
                var leaders = rooms.Select(room => RoomProperty.GetLeader(room.Properties)).OfType<Party>();
                Form.AddToRequest<PartyForm>(leaders.Select(leader => leader.Id), Asset.DependencyMode.WithChild);
                Asset.Request(() => isLoaded = true, dontShowLoading: true, Controller.PrefabAssetName);
                yield return Wait.Until(() => isLoaded);
                foreach (var room in rooms)
                    AddPanel(room);
            }
            ShowPanels();
            yield return pause;
        }
    }

    private bool IsNewCandidate(ListedRoom room) =>
        !_roomPanels.ContainsKey(room.Name)
        && RoomProperty.GetId(room.Properties) != GameData.Instance.Player.Id
        && !RoomProperty.IsCloseRoom(room.Properties)
        && !(_onlyFreeRoom && RoomProperty.IsPrivateRoom(room.Properties))
        && RoomProperty.GetChapter(room.Properties).Id == _questParameter.Chapter!.Id;

    private void AddPanel(ListedRoom room)
    {
        var panel = _roomPanel.Instantiate(_roomPanelRoot).Get<RoomPanel>()!;
        panel.Object.Name = $"Row{_roomPanels.Count}";
        panel.Set(room, OnPressRoomPanel);
        _roomPanels[room.Name] = panel;
    }

    private void ShowPanels()
    {
        foreach (var panel in _roomPanels.Values)
            panel.Object.ActiveSelf = !(_onlyFreeRoom && panel.IsPrivate);
        _emptyNotice.ActiveSelf = !_roomPanels.Values.Any(panel => panel.Object.ActiveSelf);
    }

    private void SetDisplayFreeRoom(bool isOn)
    {
        _onlyFreeRoom = isOn;
        ShowPanels();
    }

    private void OnPressRoomPanel(RoomPanel panel)
    {
        _questParameter.enterRoomType = EnterRoomType.Join;
        _questParameter.roomJoinInfo = new() { roomName = panel.RoomInfo.Name };
        // Left over from an earlier invitation room, it would make this room behave like one.
        if (_questParameter.roomCreateInfo?.roomType == RoomType.Close)
            _questParameter.roomCreateInfo = null;
        _questParameter.Chapter = RoomProperty.GetChapter(panel.RoomInfo.Properties);
        if (panel.IsPrivate)
            PopupController.Create<RoomAuthenticatePopupController>(_questParameter);
        else
            Frameworks.Controller.Create<RoomStandByController>(_questParameter);
    }

    private void OnPressResetRoom()
    {
        StopRoutines();
        _roomPanels.Clear();
        _roomPanelRoot.DestroyChildren();
        Search();
    }

    private void OnPressCreatingRoom()
    {
        if (Netplay.Client.ListedRooms.Count <= Manager.MaxRoomCount)
            PopupController.Create<RoomCreatePopupController>(_questParameter);
        else
            DialogHelper.CreateDialog("エラー", "ルーム数が上限に達しています。");
    }
}
