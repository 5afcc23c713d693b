using System.Numerics;
using Orvane.Rooms;

namespace Orvane.Battles;

public sealed partial class Battle
{
    /// <summary>Seconds between the master publishing the start time and that time.</summary>
    private const double StartDelay = 3;

    private readonly BattleStart _battleStart = null!;

    /// <summary>Offsets that keep the panel and the launcher off screen during the title banner.</summary>
    private static readonly Vector3 HiddenPanel = new(0, -200, 0);

    /// <inheritdoc cref="HiddenPanel"/>
    private static readonly Vector3 HiddenField = new(0, 2, 10);

    /// <summary>The players in the order of their slots and launchers. A player who leaves stays in the list.</summary>
    public IReadOnlyList<RoomPlayer> Players { get; private set; } = [];

    private Dictionary<int, Party?[]> SharedParties => Parameter.sharedProperty!.parties!;

    /// <summary>With three players, the first one gets the middle launcher.</summary>
    private void PlaceSpawners()
    {
        Players = Parameter.sharedProperty!.FindPlayers() ?? NetplayUtil.SortedNetplayPlayerList;
        GameObject[] places = Players.Count switch
        {
            2 => _unitSpawnPositionsFor2Players,
            3 => [_unitSpawnPositionsFor3Players[1], _unitSpawnPositionsFor3Players[0], _unitSpawnPositionsFor3Players[2]],
            _ => [_unitSpawnPosition],
        };
        foreach (var (player, place) in Players.Zip(places))
            _unitSpawnerPositions[player] = place;
    }

    /// <summary>Waits for all players, creates the launcher and the ship, then completes the transition.</summary>
    private IEnumerator<Wait> Prepare(Completion completion)
    {
        var client = Netplay.Client;
        NetplayPropertyUtil.SetPlayerCustomProperty(PlayerProperty.KeyIsReady, true);
        yield return _handshake.Until(() => AllPlayersIsReady);
        if (_handshake.HasFailed)
        {
            completion(ControllerTransitionStatus.Completed);
            yield break;
        }

        MakeSpawner();
        PrepareWaves();
        if (client.IsMaster)
            DefenseLineUnit.Create(Ship.Form!, _defenseLinePosition.Position);
        _pauseButton.ActiveSelf = Chapter.Form!.CanPauseBattle;
        yield return _handshake.Until(() => energy.IsReady);

        if (Players.Count > 1)
        {
            if (client.IsMaster)
                NetplayPropertyUtil.SetRoomCustomProperty(RoomProperty.KeyWillStartTime, client.Time + StartDelay);
            yield return _handshake.Until(() => client.Room?.Properties.ContainsKey(RoomProperty.KeyWillStartTime) == true);
        }
        if (!_isRestored)
            HideForTitle();
        MusicHelper.PlayBattleBGM(Parameter.questParameter!);
        completion(ControllerTransitionStatus.Completed);
    }

    /// <summary>Guests create their launcher and their cats. The ship, enemies and items come from the master only.</summary>
    private bool IsValidSharedObject(string template, RoomPlayer sender) => GetInstance<Battle>() == this
        && (sender == Netplay.Client.Room?.Master
            || template == UnitSpawner.TemplatePath || template.StartsWith(PartyUnit.TemplateFolder, StringComparison.Ordinal));

    private void MakeSpawner()
    {
        _unitSpawner = Netplay.Objects.Instantiate(UnitSpawner.TemplatePath, GetUnitSpawnPosition(Netplay.Client.Me), Quaternion.Identity)
            ?.Get<UnitSpawner>();
        if (_unitSpawner is null)
            return;
        _unitSpawner.CurrentSlot = energy.CurrentCharacterIndex;
        _unitSpawner.SetPlayer(Netplay.Client.Me);
        _gesture = new LaunchGesture(this, _unitSpawner, _maxSpawnAppearance);
    }

    private void PrepareWaves()
    {
        var data = BattleData.Instance;
        var form = Chapter.Form!;
        _waveManager.BackGround = _backGround;
        _waveManager.SetWaves(Chapter.Waves);
        _waveManager.SetWaveIndex(data.WaveIndex);
        _waveManager.QuestType = form.Quest?.QuestType ?? QuestType.Others;
        if (form is Chapters.Challenge { BossBGM: { Length: > 0 } music })
            _waveManager.SpecialBossBGM = music;
        _backGround.Initialize(form, Chapter.Waves.Length, data.WaveIndex + 1, _waveManager.RemainingWaveCount);
        if (_waveManager.QuestType == QuestType.Challenge)
            _waveManager.SetChallengeQuest(data.ChallengeBossLevel);
    }

    private void HideForTitle()
    {
        _switchingUiRoot.ActiveSelf = false;
        _animationUiRoot.LocalPosition = HiddenPanel;
        _camera.Object.LocalPosition = HiddenField;
        BattleData.Instance.Save(isUpdatingBattleDataBeforeSaving: true);
    }

    /// <summary>The opening: the title banner, then the panel and launcher slide in, then the first wave is announced.</summary>
    private IEnumerator<Wait> Open()
    {
        var form = Chapter.Form!;
        _battleStart.TryShow(form.Title, form.DisplayName);
        Play(_behindCamera.Object, "FieldCamera.Start");
        yield return Wait.Seconds(BattleStartAnimationTime);

        Play(_animationUiRoot, "UI.Start");
        Play(_camera.Object, "UnitCamera.Start");
        yield return Wait.Seconds(0.1);

        _switchingUiRoot.ActiveSelf = true;
        DefenseLineUnit.Instance?.Controller.ShowLifeGauge();
        yield return Wait.Seconds(0.3);

        _waveManager.ShowWaveWindow(_waveManager.WaveIndex, Chapter.Waves.Length, movingBackGround: false);
        ShowSpawner();
        yield return Wait.Seconds(1.3);

        if (_unitSpawner.IsAlive())
            _unitSpawner.InvalidMultiUserNumPosition = true;
        // Disabling an animator restores the values that it animated.
        var place = _camera.Object.LocalPosition;
        _camera.Object.Get<Animator>()!.IsEnabled = false;
        _camera.Object.LocalPosition = place;
        BeginPlay();
    }

    /// <summary>Resumes a saved battle, skipping the title banner.</summary>
    private void Restore()
    {
        Play(_behindCamera.Object, "FieldCamera.Finish");
        BattleRestorer.Restore(this, BattleData.Instance);
        _battleStart.DestroyBlank();
        ShowSpawner();
        BeginPlay();
    }

    private void BeginPlay()
    {
        energy.isStarted = true;
        _started = true;
        if (_isPauseDue || Game.IsPaused)
            OnPressPause();
    }

    private static void Play(GameObject target, string state)
    {
        var animator = target.Get<Animator>()!;
        animator.IsEnabled = true;
        animator.Play(state);
    }

    private void ShowSpawner()
    {
        if (_unitSpawner.IsAlive())
        {
            _unitSpawner.ShowArrow(true);
            _unitSpawner.ResetLabelPosition();
        }
        SetActiveUnitSpawnerGameObject(true);
        duverePanel.RefreshFocus();
    }
}
