/*
 * Joins or creates a room for one chapter and shares out its deck by player order. WillAppear
 * connects, enters the lobby and calls SearchRoom. From then on the master lays out the frames on
 * each change of players and sends the order, which guests apply on receiving LobbyOrder. Both
 * sides end in OpenBattle: the master through the start button, which writes the shared property
 * to the room, and guests through OnFrame, which watches for it.
 */
using Orvane.Prototype.DeckSelectSingles;
using Orvane.Rooms;

namespace Orvane.Prototype.MultiLobies;

/// <summary>Puts up to three developers into a room for one chapter and splits the deck among them. The first becomes the master.</summary>
public sealed class MultiLoby : RootObject
{
    private const int MaxUnits = 6;

    private readonly Button _uiStartButton = null!;
    private readonly GameObject _backButton = null!;
    private readonly GameObject _slotFrameRoot = null!;
    private readonly Template _slotFrame = null!;

    /// <summary>Gives every player the same first units instead of a share.</summary>
    private readonly bool canOverLap;

    private BattleParameter _param = null!;
    /// <summary>
    /// The deck without its empty slots, so shares are cut from units that are present.
    /// </summary>
    private Party[] _characters = [];

    /// <summary>The master first.</summary>
    private int[] _playerIds = [];

    /// <summary>
    /// Set in OpenBattle and not cleared, so OnFrame cannot open the battle again while the shared
    /// property is still in the room.
    /// </summary>
    private bool _isStarting;

    private static RoomClient Client => Netplay.Client;
    private static NetplayManager Manager => NetplayManager.Instance!;
    private Lobby Lobby => new($"0{_param.Chapter!.Id}");

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _param = (BattleParameter)parameter!;
        _characters = [.. DeckSelectSingle.DeckOf(_param.Chapter!.Form!).OfType<Party>()];
        // Registered before connecting, so that an order sent soon after joining is not missed.
        NetplayMessageManager.Instance.SetReceivedEvent(MessageKey.LobbyOrder, Object, (values, sender) =>
        {
            // Only the current master's order counts. An empty array is refused because ShareOf
            // divides by its length.
            if (sender == Client.Room?.Master && values[0] is int[] { Length: > 0 and <= Consts.MaxPlayerCountInMultiplay } ids)
                ResetSlotFrame(ids);
        });
        Manager.Connect(isConnected =>
        {
            if (isConnected)
                Manager.JoinLobby(Lobby, _ => SearchRoom());
            else
                _backButton.ActiveSelf = true;
        });
        base.WillAppear(parameter, completion);
    }

    protected override void OnFrame()
    {
        // Waits until a screen change is possible and the room holds the shared property. If
        // FindAsGuest gives null, the next frame tries again.
        if (!_isStarting && PrefabControllerActivator.SharedInstance.ActivateRequestIsAcceptable
            && Client.Room?.Properties.ContainsKey(BattleParameter.SharedProperty.Key) == true
            && RoomBattle.FindAsGuest(_param.questParameter!) is { } battle)
        {
            OpenBattle(battle.sharedProperty!);
        }
    }

    private void SearchRoom()
    {
        // Assigned before joining, so that no change is missed. The three events share a handler
        // because each can alter the order or decide who sends it.
        Manager.onNetplayPlayerConnected = Manager.onNetplayPlayerDisconnected = Manager.onMasterClientSwitched = _ => ChangeSlotFrames();
        // Used for both searching and creating, so the next player with this chapter can find a
        // room created here.
        Dictionary<string, object?> conditions = new() { ["chapter"] = _param.Chapter!.Id };
        Game.Log.Info("searching room...\n");
        Manager.JoinRoom(conditions, duration: 1, isJoined =>
        {
            _backButton.ActiveSelf = true;
            Game.Log.Info(isJoined ? "joined room!\n" : "creating room...\n");
            if (!isJoined)
                Manager.CreateRoom("", conditions, Consts.MaxPlayerCountInMultiplay, Lobby, _ => ChangeSlotFrames());
        });
    }

    /// <summary>On the master, lays the frames out for the room's players and sends that order to the others.</summary>
    private void ChangeSlotFrames()
    {
        // Guests stop here and take the order from the master's message instead.
        if (!Client.IsMaster || Client.Room is not { } room)
            return;
        CreateSlotFramesForMasterClient(room);
        NetplayMessageManager.Instance.ServeProperty(MessageKey.LobbyOrder, _playerIds);
    }

    private void CreateSlotFramesForMasterClient(Room room)
    {
        // False sorts before true, so this client comes first, and the stable sort leaves the
        // others in room order: for players 4, 7 and 9 on client 7, the result is 7, 4, 9.
        ResetSlotFrame([.. room.Players.OrderBy(player => player != Client.Me).Select(player => player.Id)]);
        _uiStartButton.Object.ActiveSelf = true;
        _uiStartButton.IsInteractable = _playerIds.Length > 1;
    }

    private void ResetSlotFrame(int[] playerIds)
    {
        // Must be set before the frames are filled, because ShareOf reads it.
        _playerIds = playerIds;
        ListHelper.Fill(_slotFrameRoot, _slotFrame, Enumerable.Range(0, playerIds.Length), (SlotFrame frame, int index) =>
            frame.Set(playerIds[index] == Client.Me.Id ? "あなた" : $"プレイヤー {index + 1}", ShareOf(index)));
    }

    private Party[] ShareOf(int index)
    {
        // Two players get 3 units each and three get 2. With three players, index 1 skips 2 units
        // and takes the third and fourth. A short deck leaves later players with fewer or none.
        var each = MaxUnits / _playerIds.Length;
        return [.. _characters.Skip(canOverLap ? 0 : each * index).Take(each)];
    }

    private void OnClickStartButton()
    {
        _uiStartButton.IsInteractable = false;
        // Checked again because players may have left since the button was enabled. A lone player
        // gets a solo battle, started only after disconnecting because QuickStart creates its own
        // offline room.
        if (Client.Room is not { Players.Count: > 1 })
        {
            Manager.ClearHooks();
            _param.battleMode = BattleMode.Single;
            Manager.Disconnect(_ => DeckSelectSingle.QuickStart(_param));
            return;
        }
        // Closed before the shares are worked out, so that nobody joins once they are fixed.
        Manager.RoomIsOpen = false;
        var shared = new BattleParameter.SharedProperty
        {
            ship = _param.Chapter!.Form!.constantShip ?? GameData.Instance.Ships.Current,
            playerIds = _playerIds,
            parties = Enumerable.Range(0, _playerIds.Length).ToDictionary(index => index, Party?[] (index) => ShareOf(index)),
        };
        // This is the signal guests wait for in OnFrame, so the ids and shares must be complete by
        // now.
        NetplayPropertyUtil.SetRoomCustomProperty(BattleParameter.SharedProperty.Key, shared.Serialize());
        // The master is first in _playerIds, so the share at index 0 is its own.
        _param.multiOwnParties = shared.parties[0];
        OpenBattle(shared);
    }

    private void OpenBattle(BattleParameter.SharedProperty shared)
    {
        _isStarting = true;
        // From here on, players coming or going must no longer rearrange this screen's frames.
        Manager.ClearHooks();
        Manager.UseConnection();
        (_param.sharedProperty, _param.IsMasterClient) = (shared, Client.IsMaster);
        _param.MasterClientId = Client.Room!.Master!.Id;
        BattleData.Instance.Remove(isClearInstance: true);
        Frameworks.Controller.Create<BattleController>(_param);
    }

    private void OnClickBackButton()
    {
        // Cleared before disconnecting, so that leaving the room does not call back into a closing
        // screen.
        Manager.ClearHooks();
        Manager.Disconnect(_ => ClosePopup(notifyParent: false));
    }
}
