using Orvane.Assets;
using Orvane.Battles;
using Orvane.Rooms;

namespace Orvane.RoomStandBys;

/// <summary>
/// The view of the stand-by room. Members pick their units, guests declare themselves ready, and the host starts the battle once
/// the room is full. <see cref="RoomEntrance"/> does the connecting and leaving.
/// </summary>
public sealed class RoomStandBy : RootObject
{
    private const string NothingSelected = "ネコをえらんでください";

    private readonly Picture _areaBg = null!;
    private readonly Picture _stageElement = null!;
    private readonly Text _stageTitle = null!;
    private readonly PlayersDeckPanel _playersDeckPanel = null!;
    private readonly PlayerDeckPage _playerDeckPage = null!;
    private readonly TimeMachinePanel _timeMachinePanel = null!;
    private readonly BondBonusButton _bondBonusButton = null!;
    private readonly StampHelper _stamps = null!;
    private readonly GameObject _shipChangeButton = null!;
    private readonly GameObject _hostArea = null!;
    private readonly GameObject _guestArea = null!;
    private readonly Button _startButton = null!;
    private readonly Text _startText = null!;
    private readonly Toggle _clientReadyToggle = null!;
    private readonly Text _readyText = null!;
    private readonly GameObject _stamina = null!;
    private readonly Text _apCost = null!;
    private readonly GameObject _staminaBalloon = null!;
    private readonly GameObject _staminaNicoNicoBalloon = null!;
    private readonly GameObject _staminaCampaignBalloon = null!;

    private QuestParameter _questParameter = null!;
    private RoomEntrance _entrance = null!;
    private Ship _ship = null!;
    private TreasureEffects _treasures = null!;
    private int _shownPrice;
    private int _pendingLoads;
    private bool _isReceivedPartiesChanged;
    private bool _isReceivedShipChanged;

    /// <summary>True once the battle is starting or the player is leaving.</summary>
    private bool _isLocked;

    private static RoomClient Client => Netplay.Client;
    private static NetplayManager Manager => NetplayManager.Instance!;
    private static NetplayMessageManager Messages => NetplayMessageManager.Instance;
    private static GameData Data => GameData.Instance;

    /// <summary>The master of an invitation room is not its host while it only holds the room for the designated one.</summary>
    private static bool IsHost => Client.IsMaster && NetplayUtil.IsDesignatedHost(Client.Me);

    private static int SeatCount => RoomProperty.GetRoomSizeType(Client.Room!.Properties) == RoomSizeType.Player3 ? 3 : 2;

    private static bool IsClientAllReady =>
        Client.Room?.Players is { } players && players.Count == SeatCount && players.All(MultiDeckPage.IsReady);

    private int Price => _questParameter.Chapter!.Form!.ConsumeAp;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _questParameter = (QuestParameter)parameter!;
        _entrance = new RoomEntrance(this, _questParameter);
        var chapter = _questParameter.Chapter!;
        QuestHelper.SetChapterTitle(_stageTitle, _stageElement, chapter);
        ShowPrice();
        if (!_questParameter.IsChallenge)
            _areaBg.Sprite = _questParameter.Area?.AreaSelectBg ?? _areaBg.Sprite;
        StaminaBar.Create(_stamina);
        (_ship, _treasures) = (Data.Ships.Current!, Data.TreasurePowers.CalculateEffects());
        ShowShip();
        _playerDeckPage.Create(SendResetParties);
        InitializeNetplay();
        base.WillAppear(parameter, completion);
    }

    public override void Appear()
    {
        MusicHelper.PlayMainBGM();
        _entrance.Enter();
    }

    /// <summary>Ignored for a guest who is ready, and while the player is entering or the battle is starting.</summary>
    public void OnPressBack()
    {
        if (!_isLocked && !_playerDeckPage.IsReady && !LoadingPopupController.Exists)
            _entrance.OnClose();
    }

    /// <summary>Publishes the host's current ship if it is not the room's ship already.</summary>
    public void SendShipChange()
    {
        if (IsHost && RoomProperty.GetShip(Client.Room!.Properties).Id != Data.Ships.Current!.Id)
            PublishShip();
    }

    /// <summary>Sets the hooks and the player's properties, both of which a new connection has cleared.</summary>
    internal void PrepareToEnter()
    {
        Manager.onConnectionFail = _entrance.OnConnectionFail;
        Manager.onNetplayPlayerConnected = OnConnectedPlayer;
        Manager.onNetplayPlayerDisconnected = OnDisconnectedPlayer;
        Manager.onMasterClientSwitched = OnMasterClientSwitched;
        SetReady(false);
        SetPlayerProperties(isReady: false);
    }

    /// <param name="loaded">Called once the members' units and the ship are shown.</param>
    internal void OnEntered(Action? loaded)
    {
        _playersDeckPanel.Create(SeatCount);
        _playerDeckPage.SetSelect(BattleEnergy.SlotCount / SeatCount);
        ShowButtonArea();
        SendResetParties();
        RequestPartyAssets();
        RequestShipAssets(loaded);
    }

    internal void Lock()
    {
        _isLocked = true;
        _playerDeckPage.IsReady = true;
        _clientReadyToggle.IsInteractable = false;
        foreach (var button in FindButtons())
            button.IsLocked = true;
    }

    protected override void OnFrame()
    {
        if (!IsAppeared || _isLocked || Asset.IsLoading || Client.Room is not { } room)
            return;
        if (_isReceivedPartiesChanged)
        {
            _isReceivedPartiesChanged = false;
            RequestPartyAssets();
        }
        else if (_isReceivedShipChanged)
        {
            _isReceivedShipChanged = false;
            RequestShipAssets(null);
        }
        else if (room.Properties.ContainsKey(BattleParameter.SharedProperty.Key)
            && PrefabControllerActivator.SharedInstance.ActivateRequestIsAcceptable
            && RoomBattle.FindAsGuest(_questParameter) is { } battle)
        {
            SetReady(true);
            StartBattle(battle);
        }
    }

    private void InitializeNetplay()
    {
        Game.Device.KeepAwake(true);
        Messages.SetReceivedEvent(MessageKey.ReadyChanged, Object, _ => OnReceivedRoomClientReady());
        Messages.SetReceivedEvent(MessageKey.PartiesChanged, Object, _ => OnReceivedRoomResetParties());
        Messages.SetReceivedEvent(MessageKey.ShipChanged, Object, _ => OnReceivedRoomChangeShip());
        Messages.SetReceivedEvent(MessageKey.Kick, Object, _ => OnReceivedKick());
        _stamps.Listen(_playersDeckPanel.FindMultiDeckPage);
    }

    private void SetPlayerProperties(bool isReady) => new PlayerProperty(NetplayPropertyUtil.PlayerCustomProperties)
    {
        Id = Data.Player.Id,
        Name = Data.Player.Name,
        Code = Data.Player.Code,
        IsReadyDeck = isReady,
        Parties = [.. Data.Parties.Deck.Current],
        SelectedParties = _playerDeckPage.SelectedParties,
        AllParties = [.. Data.Parties.Deck.HashSet.OfType<Party>()],
    }.SetProperties();

    private static void PublishShip()
    {
        var ship = Data.Ships.Current!;
        new RoomProperty(Client.Room!.Properties) { Ship = ship }.SetProperties();
        Messages.ServePropertyTo(Audience.All, MessageKey.ShipChanged, ship.Id);
    }

    /// <summary>What the ship will have in a battle with the selected units.</summary>
    private DefenseLineStatus Forecast(Ship ship) =>
        DefenseLineStatus.Forecast(ship, _questParameter.Chapter!, _playersDeckPanel.GetParties(), _treasures);

    private void ShowPrice()
    {
        _shownPrice = Price;
        QuestHelper.SetApBalloon(_apCost, _questParameter.Chapter!, _staminaBalloon, _staminaNicoNicoBalloon, _staminaCampaignBalloon);
    }

    private void ShowShip() => _timeMachinePanel.SetShip(_ship, Forecast(_ship));

    private void ShowButtonArea()
    {
        _hostArea.ActiveSelf = _shipChangeButton.ActiveSelf = IsHost;
        _guestArea.ActiveSelf = !IsHost;
    }

    /// <summary>The host has no ready toggle: it counts as ready whenever it has selected a unit.</summary>
    private void SendResetParties()
    {
        if (!Client.IsInRoom)
            return;
        SetPlayerProperties(isReady: IsHost && _playerDeckPage.SelectedParties.Length > 0);
        Messages.ServePropertyTo(Audience.All, MessageKey.PartiesChanged, Client.Me.Id);
        TurnStartButton();
    }

    private void SendReady(bool isReady)
    {
        SetPlayerProperties(isReady);
        Messages.ServePropertyTo(Audience.All, MessageKey.ReadyChanged, Client.Me.Id);
    }

    /// <summary>Shows on the host's start button and on the guest's ready toggle what is still missing.</summary>
    private void TurnStartButton()
    {
        if (_isLocked)
            return;
        _startButton.IsInteractable = IsHost && IsClientAllReady;
        var hasSelected = _playerDeckPage.SelectedParties.Length > 0;
        _startText.Content = _startButton.IsInteractable ? "出撃" : hasSelected ? "みんなを待っています" : NothingSelected;
        _readyText.Content = _playerDeckPage.IsReady ? "準備OK！（押すと取り消し）" : hasSelected ? "準備ができたら、押す" : NothingSelected;
    }

    private void RequestPartyAssets()
    {
        var units = NetplayUtil.SortedNetplayPlayerList.SelectMany(
            player => PlayerProperty.GetAllParties(player.Properties).Concat(PlayerProperty.GetSelectedParties(player.Properties)));
        Form.AddToRequest<PartyForm>(units.OfType<Party>().Select(party => party.Id), Asset.DependencyMode.All);
        _pendingLoads++;
        Load(OnCompletedPartyAssets);
    }

    private void OnCompletedPartyAssets()
    {
        _pendingLoads--;
        ResetMultiDeckSelect();
    }

    private void RequestShipAssets(Action? loaded)
    {
        var ship = RoomProperty.GetShip(Client.Room!.Properties);
        if (ship.Form is null)
            return;
        var treasures = RoomProperty.GetTreasureEffects(Client.Room.Properties);
        Form.AddToRequest<ShipForm>(ship.Id, Asset.DependencyMode.WithChild);
        Form.AddToRequest<StatusEffectForm>(treasures.Ids, Asset.DependencyMode.None);
        Load(() =>
        {
            (_ship, _treasures) = (ship, treasures);
            ShowShip();
            loaded?.Invoke();
        });
    }

    private void Load(Action loaded) => Asset.Request(
        () =>
        {
            if (!IsDestroyed && !Controller.IsLeaving)
                loaded();
        },
        dontShowLoading: true, Controller.PrefabAssetName);

    /// <summary>Leaves the pages alone while units are still to be loaded; the end of that load calls this again.</summary>
    private void ResetMultiDeckSelect()
    {
        TurnStartButton();
        if (_pendingLoads > 0 || _isReceivedPartiesChanged || !Client.IsInRoom)
            return;
        _playersDeckPanel.Set(NetplayUtil.SortedNetplayPlayerList);
        var parties = _playersDeckPanel.GetParties();
        _bondBonusButton.Set(
            parties, () => PopupController.Create<BondBonusListPopupController>(new BondBonusParameter { parties = parties }));
        ShowShip();
    }

    private void OnConnectedPlayer(RoomPlayer player)
    {
        TurnStartButton();
        RequestPartyAssets();
        ResetMasterClient(player);
    }

    private void OnDisconnectedPlayer(RoomPlayer player)
    {
        RoomEntrance.Notify(new LeaveRoomRequest(Client.Room!.Name, player.UserId));
        ResetMultiDeckSelect();
    }

    /// <summary>A temporary master hands the room to the designated host, and keeps the last seat free until then.</summary>
    private void ResetMasterClient(RoomPlayer newcomer)
    {
        if (!Client.IsMaster || IsHost || !_entrance.IsInvitationRoom)
            return;
        if (NetplayUtil.IsDesignatedHost(newcomer))
            Client.SetMaster(newcomer);
        else if (Client.Room!.Players.Count == SeatCount)
            RoomAdmission.TurnAway(newcomer);
    }

    private void OnMasterClientSwitched(RoomPlayer master)
    {
        if (!_entrance.IsInvitationRoom)
        {
            RoomEntrance.Withdraw();
            Lock();
            Manager.ClearHooks();
            PopupHelper.PopupRoomMasterNotFindError(_entrance.GoRoomSelect);
            return;
        }
        ShowButtonArea();
        if (!IsHost)
            return;
        SetReady(false);
        PublishShip();
        SendResetParties();
    }

    private void OnReceivedRoomClientReady() => ResetMultiDeckSelect();

    // These two need assets, so they are applied in the first frame without a running load.
    private void OnReceivedRoomResetParties() => _isReceivedPartiesChanged = true;
    private void OnReceivedRoomChangeShip() => _isReceivedShipChanged = true;

    private void OnReceivedKick()
    {
        Lock();
        Manager.ClearHooks();
        if (RoomProperty.IsPrivateRoom(Client.Room!.Properties))
            PopupHelper.PopupWrongRoomPassword(_entrance.OnClose);
        else
            PopupHelper.PopupFailedJoinRoom(_entrance.OnClose, RoomRefusal.Full);
    }

    private void SetReady(bool isReady)
    {
        _clientReadyToggle.SetWithoutNotify(isReady);
        _playerDeckPage.IsReady = isReady;
        ButtonEnable(!isReady);
    }

    /// <summary>All but the stamps, which always stay usable.</summary>
    private List<Button> FindButtons() =>
        Object.AllInChildren<Button>(includeInactive: true).FindAll(button => button.Object.InParents<StampHelper>() is null);

    private void ButtonEnable(bool isEnabled)
    {
        foreach (var button in FindButtons())
            button.IsInteractable = isEnabled;
        TurnStartButton();
    }

    private void OnPressClientReadyToggle(bool isOn)
    {
        if (Asset.IsLoading || isOn && _playerDeckPage.SelectedParties.Length == 0)
        {
            _clientReadyToggle.SetWithoutNotify(!isOn);
            return;
        }
        SetReady(isOn);
        SendReady(isOn);
    }

    private void OnPressShipChangeBtn() =>
        PopupController.Create<ShipChangeController>(new ShipChangeParameter { forecast = Forecast });

    private void OnPressStartButton()
    {
        if (Asset.IsLoading || _isLocked || !IsClientAllReady)
            return;
        // The campaign may have begun or ended while the room was open.
        if (Price != _shownPrice)
        {
            PrefabControllerActivator.SharedInstance.PressGate.IgnoreDoubleClick();
            ShowPrice();
            return;
        }
        if (Data.Player.Stamina.Value < Price)
        {
            ApHealHelper.CreateApHealPopup();
            return;
        }
        RoomEntrance.Withdraw();
        StartBattle(RoomBattle.StartAsHost(_questParameter));
    }

    private void StartBattle(BattleParameter battle)
    {
        Lock();
        _entrance.CancelRegistration();
        Manager.UseConnection();
        SoundFXHelper.Play("launch");
        Start(BattleController.Challenge(battle, onCancel: _entrance.OnClose));
    }
}
