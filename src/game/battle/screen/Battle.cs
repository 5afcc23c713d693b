using Orvane.Rooms;

namespace Orvane.Battles;

/// <summary>
/// The battle screen. It holds the battle's components and runs the start-up (Battle.Start.cs). Ending, continuing, pausing and the
/// launch gesture are separate classes, to which Battle.Flow.cs forwards; Battle.Services.cs holds the accessors.
/// </summary>
public sealed partial class Battle : RootObject, IBattle
{
    private const float BattleStartAnimationTime = 1.68f;

    /// <summary>Launcher positions for one, two and three players.</summary>
    private readonly GameObject _unitSpawnPosition = null!;

    /// <inheritdoc cref="_unitSpawnPosition"/>
    private readonly GameObject[] _unitSpawnPositionsFor2Players = null!;

    /// <inheritdoc cref="_unitSpawnPosition"/>
    private readonly GameObject[] _unitSpawnPositionsFor3Players = null!;

    private readonly GameObject _defenseLinePosition = null!;
    private readonly GameObject _centerPosition = null!;

    /// <summary>Marks the height at which an entering enemy counts as inside the field.</summary>
    private readonly GameObject _enemyAppearingPosition = null!;

    private readonly BattleEnergy energy = null!;
    private readonly DuverePanel duverePanel = null!;
    private readonly BattleTime _battleTime = null!;
    private readonly WaveManager _waveManager = null!;
    private readonly BackGround _backGround = null!;
    private readonly UnitManager unitManager = null!;

    private readonly Camera _behindCamera = null!;
    private readonly Camera _camera = null!;
    private readonly Camera _infrontCamera = null!;
    private readonly Canvas _uiCanvas = null!;
    private readonly GameObject _eyeTarget = null!;
    private readonly GameObject _pauseButton = null!;

    /// <summary>The HUD, which is activated after the title banner.</summary>
    private readonly GameObject _switchingUiRoot = null!;
    private readonly GameObject _animationUiRoot = null!;

    private readonly Dictionary<RoomPlayer, GameObject> _unitSpawnerPositions = [];
    private BattleParameter? _param;
    private BattleProgress? _progress;
    private StartHandshake _handshake = null!;
    private Ship? _ship;
    private UnitSpawner? _unitSpawner;
    private bool _started;
    private bool _isRestored;

    /// <summary>Whether the window was minimised or the computer slept during the opening, when a pause is not possible yet.</summary>
    private bool _isPauseDue;

    public static Battle Instance => GetInstance<Battle>() ?? throw new InvalidOperationException("There is no battle.");
    public static bool HasInstance => GetInstance<Battle>() is not null;

    /// <summary>True once the money and the ship are initialised.</summary>
    public static bool IsReady => HasInstance && Instance.energy.IsReady && DefenseLineUnit.IsReady;

    public static bool AllPlayersIsReady =>
        Netplay.Client.Room is { } room && room.Players.All(player => PlayerProperty.GetIsReady(player.Properties));

    /// <summary>Whether this battle was resumed from a save.</summary>
    public bool IsRestored => _isRestored;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _param = parameter as BattleParameter;
        _progress = new BattleProgress(this);
        IBattle.Enter(this);
        _battleTime.Initialize(Chapter.Form!.gradeClearTimes);
        var saved = BattleData.Instance;
        // A battle that was closed before it began has no ship on record, and starts from the beginning.
        _isRestored = saved is { isNew: false, Chapter: { } chapter, FieldDefenseLine: not null } && chapter.Id == Chapter.Id;
        NetplayManager.Instance!.ClearHooks();
        Netplay.Objects.AcceptsFromPeer = IsValidSharedObject;
        _handshake = new StartHandshake(Parameter.MasterClientId);

        _ship = Parameter.sharedProperty!.ship;
        BondBonusHelper.SetBondBonus(SharedParties);
        CalculatePartiesStatus(withAbilities: true);
        PlaceSpawners();
        energy.Initialize(this, SharedParties, Ship);
        ListenToMessages();
        // A download that failed and was retried has closed the overlay.
        if (!Netplay.Client.IsOffline && !LoadingPopupController.Exists)
            LoadingPopupController.CreateTips(typeof(BattleController), isWaitingTap: false);
        Controller.Start(Prepare(completion));
        TrySetUnitSpawnersCurrentUnitBySlot(energy.CurrentCharacterIndex);
    }

    public override void Appear()
    {
        if (_handshake.HasFailed)
        {
            NetplayManager.Instance!.Disconnect();
            // The master has paid for the battle, so the title offers to resume it alone.
            if (Parameter.IsMasterClient)
                PopupHelper.PopupBattleConnectionError(BattleController.LeaveForTitle);
            else
                _end.OnConnectionFail();
            return;
        }
        ListenToRoom();
        // Not earlier: a player who comes back to the loading screen still has to tap it.
        Game.PauseChanged.Add(OnApplicationPause);
        _eyeTarget.ActiveSelf = true;

        // The first wave's banner resumes the clock.
        _battleTime.Start(_waveManager.WaveIndex);
        _battleTime.Pause(PauseCause.WaveBanner);
        if (_isRestored)
        {
            Restore();
        }
        else
        {
            _waveManager.Initialize(_battleTime.ElapsedTime, 0);
            Start(Open());
        }
        _end.StartJudging();
    }

    public void CalculatePartiesStatus(bool withAbilities)
    {
        foreach (var party in SharedParties.Values.SelectMany(parties => parties).OfType<Party>())
            party.CalculateStatus(withAbilities);
    }

    public void TrySetUnitSpawnersCurrentUnitBySlot(int slot)
    {
        if (_unitSpawner.IsAlive())
            _unitSpawner.CurrentSlot = slot;
    }

    /// <summary>The closed screen outlives <see cref="Instance"/> briefly, while other players may still be sending.</summary>
    public override void Disappear() => NetplayMessageManager.Instance.StopReceivedEvents(Object);

    protected override void OnCreated()
    {
        _eyeTarget.ActiveSelf = false;
        CreateFlows();
    }

    protected override void OnFrame()
    {
        if (!IsPlay)
            return;
        if (_unitSpawner.IsAlive())
            _unitSpawner.GaugeValue = Game.Events.IsOn && (!_battleTime.IsPause || EnableArrowForcibly)
                ? energy.GetCurrentUnitProgress()
                : 0;
        _battleTime.UpdateTime();
    }

    protected override void OnDestroyed()
    {
        Game.PauseChanged.Remove(OnApplicationPause);
        IBattle.Leave(this);
        base.OnDestroyed();
    }
}
