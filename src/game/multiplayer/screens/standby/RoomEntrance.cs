using Orvane.Battles;
using Orvane.Nets;

namespace Orvane.RoomStandBys;

/// <summary>Gets the player into the room that the quest parameter describes, back in after a lost connection, and out again.</summary>
internal sealed class RoomEntrance(RoomStandBy view, QuestParameter quest)
{
    /// <summary>Seconds for which a room shared on Twitter is reserved for the link before the room search lists it too.</summary>
    private const double TwitterRegistingRoomDuration = 180;

    public bool IsInvitationRoom => quest.roomCreateInfo?.roomType == RoomType.Close;

    private static NetplayManager Manager => NetplayManager.Instance!;
    private static User Player => GameData.Instance.Player;

    /// <summary>Updates the room directory in the background. A failure does not affect the room.</summary>
    public static void Notify(Request request) => Net.Instance.AddRequest(request).Request(Net.RequestingLevel.Should);

    /// <summary>Hides the room, closes it to newcomers and removes it from the directory. Only the master can.</summary>
    public static void Withdraw()
    {
        if (Netplay.Client is not { IsMaster: true, Room: { } room })
            return;
        Netplay.Client.SetRoomFlags(isOpen: false, isVisible: false);
        Notify(new UnregistRoomRequest(room.Name, onlyVacancy: false));
    }

    public void Enter()
    {
        LoadingPopupController.CreateImmediately(GetType(), null, null, LoadingType.Loading);
        if (Netplay.Client.IsConnected)
            EnterRoom();
        else
            ConnectNetplay();
    }

    public void CancelRegistration() => view.CancelCalls(OnRegistRoom);

    public void OnClose()
    {
        if (Netplay.Client is { IsMaster: true, Room: { } room })
            Notify(new UnregistRoomRequest(room.Name, onlyVacancy: false));
        if (!IsInvitationRoom)
            GoRoomSelect();
        else if (quest.roomCreateInfo!.roomMasterCode == Player.Code)
            Leave(() => RoomExit.GoAreaSelect(quest));
        else
            Leave(() => RoomExit.GoHome(quest));
    }

    public void GoRoomSelect() => Leave(() =>
    {
        quest.UseOwnChapter();
        if (quest.roomJoinInfo?.isFindRoom == true)
            RoomExit.GoHome(quest);
        else
            Frameworks.Controller.Create<RoomSelectController>(quest);
    });

    public void OnConnectionFail()
    {
        if (Manager.IsUselessTimeout)
            PopupHelper.PopupNetplayRoomTimeout(OnClose);
        else if (IsInvitationRoom)
            view.Start(Reconnect());
        else
            PopupHelper.PopupNetplayConnectionError(OnClose);
    }

    private void Leave(Action open)
    {
        view.Game.Device.KeepAwake(false);
        view.Lock();
        CancelRegistration();
        Manager.Abort();
        open();
    }

    private void HideLoading() => LoadingPopupController.Complete(GetType());

    private void ConnectNetplay() => Manager.Connect(isConnected =>
    {
        if (isConnected)
        {
            EnterRoom();
            return;
        }
        HideLoading();
        PopupHelper.PopupNetplayConnectionErrorWithRetrying(OnClose, Enter);
    });

    private void EnterRoom()
    {
        view.PrepareToEnter();
        switch (quest.enterRoomType)
        {
            case EnterRoomType.Create:
                CreateRoom(null);
                break;
            case EnterRoomType.CreateOrJoin:
                Manager.JoinRoom(quest.roomJoinInfo!.roomName, OnJoinOrCreateRoom);
                break;
            case EnterRoomType.CreateLineRoom:
                CreateRoom(SendLine);
                break;
            case EnterRoomType.CreateTwitterRoom:
                CreateRoom(SendTwitter);
                view.Call(OnRegistRoom, TwitterRegistingRoomDuration, Clock.Real);
                break;
            default:
                Manager.JoinRoom(quest.roomJoinInfo!.roomName, OnJoinRoom, quest.roomJoinInfo.secret);
                break;
        }
    }

    private void CreateRoom(Action? share)
    {
        var (info, data) = (quest.roomCreateInfo!, GameData.Instance);
        var room = new RoomProperty
        {
            Id = Player.Id,
            Name = Player.Name,
            Rank = Player.Rank.Value,
            Leader = data.Parties.Leader,
            Secret = info.roomType == RoomType.Open ? "" : info.secret,
            RoomType = info.roomType,
            Ship = data.Ships.Current!,
            RoomSizeType = info.roomSizeType == RoomSizeType.Player3 ? RoomSizeType.Player3 : RoomSizeType.Player2,
            Chapter = quest.Chapter!,
            MasterCode = info.roomMasterCode.Length > 0 ? info.roomMasterCode : Player.Code,
        };
        if (IsInvitationRoom)
        {
            CreateRoomInner(room, share);
            return;
        }
        Location.Instance.Search(isFound =>
        {
            if (!isFound)
            {
                HideLoading();
                PopupHelper.PopupLocationError(OnClose);
                return;
            }
            (room.Latitude, room.Longitude) = (Location.Instance.Latitude, Location.Instance.Longitude);
            CreateRoomInner(room, null);
        });
    }

    private void CreateRoomInner(RoomProperty room, Action? share)
    {
        var seats = (byte)Extend.GetMaxPlayersCount(room.RoomSizeType);
        Manager.CreateRoom(quest.roomCreateInfo!.roomName, room.GetProperties(), seats, quest.Lobby, isCreated =>
        {
            // The shared room does exist: it is full or in a battle, or another player with the link has just created it.
            if (!isCreated && quest.enterRoomType == EnterRoomType.CreateOrJoin)
            {
                Manager.JoinRoom(quest.roomJoinInfo!.roomName, OnJoinSharedRoom);
                return;
            }
            HideLoading();
            if (!isCreated)
            {
                PopupHelper.PopupNetplayCreatingRoom(OnClose);
                return;
            }
            if (room.RoomType == RoomType.Open)
                Notify(new RegistRoomRequest(quest.Lobby.Name, Netplay.Client.Room!.Name, room));
            view.OnEntered(share);
        });
    }

    private void OnJoinRoom(bool isJoined)
    {
        HideLoading();
        var name = quest.roomJoinInfo!.roomName;
        if (isJoined)
        {
            view.OnEntered(null);
            Notify(new JoinRoomRequest(name));
            return;
        }
        Notify(new UnregistRoomRequest(name, onlyVacancy: true));
        PopupHelper.PopupFailedJoinRoom(GoRoomSelect, Netplay.Client.Refusal);
    }

    private void OnJoinOrCreateRoom(bool isJoined)
    {
        if (isJoined)
            OnJoinSharedRoom(true);
        else
            CreateRoom(null);
    }

    private void OnJoinSharedRoom(bool isJoined)
    {
        HideLoading();
        if (isJoined)
            view.OnEntered(null);
        else
            PopupHelper.PopupFailedJoinRoom(OnClose, Netplay.Client.Refusal);
    }

    private void SendLine() =>
        AddressOpener.Open(UrlFactory.LineMultiURL(quest.Chapter!, quest.roomCreateInfo!.roomSizeType, quest.roomCreateInfo.roomName));

    private void SendTwitter() => TwitterShare.Tweet(
        UrlFactory.TwitterMultiText(quest.Chapter!),
        UrlFactory.TwitterMultiUrl(quest.Chapter!, quest.roomCreateInfo!.roomSizeType, quest.roomCreateInfo.roomName));

    private void OnRegistRoom()
    {
        if (Netplay.Client is not { IsMaster: true, Room: { } room })
            return;
        string[] guests = [.. room.Players.Where(player => player != Netplay.Client.Me).Select(player => player.UserId)];
        Notify(new RegistRoomRequest(quest.Lobby.Name, room.Name, new RoomProperty(room.Properties), guests));
    }

    private IEnumerator<Wait> Reconnect()
    {
        LoadingPopupController.Create(GetType(), null);
        yield return Wait.While(() => Manager.IsProcessing);
        Manager.Connect(isConnected =>
        {
            if (!isConnected)
            {
                HideLoading();
                PopupHelper.PopupNetplayConnectionInviteCloseRoomError(OnClose);
                return;
            }
            quest.enterRoomType = EnterRoomType.CreateOrJoin;
            Manager.JoinLobby(quest.Lobby, _ => EnterRoom());
        });
    }
}
