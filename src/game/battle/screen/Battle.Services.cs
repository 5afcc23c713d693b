using System.Numerics;
using Orvane.Battles.Shots;
using Orvane.Rooms;

namespace Orvane.Battles;

/// <summary>Accessors for the battle's components and positions, and conversions between field and canvas coordinates.</summary>
public sealed partial class Battle
{
    private readonly GameObject _damageLabelRoot = null!;
    private readonly GameObject _magicCountLabelRoot = null!;
    private readonly GameObject _unitSpawnerLabelRoot = null!;
    private readonly GameObject _unitSpawnerSkillCountRoot = null!;
    private readonly GameObject _unitSpawnerSkillGoEffectRoot = null!;
    private readonly GameObject _unitSpawnerMultiUserNumRoot = null!;
    private readonly DefenseLineLifeLabel _defenseLineLifeLabel = null!;
    private readonly MaxSpawnAppearance _maxSpawnAppearance = null!;
    private readonly Combo _combo = null!;
    private readonly BombEffectManager _bombEffectManager = null!;
    private readonly BombRange _bombRange = null!;

    private TimeScaleManager? _timeScaleManager;

    public BattleParameter Parameter => _param ?? throw new InvalidOperationException("The battle was opened without a parameter.");

    public Chapter Chapter
    {
        get => Parameter.questParameter!.Chapter!;
        set => Parameter.questParameter!.Chapter = value;
    }

    public Friend? Friend => Parameter.Friend;
    public Ship Ship => _ship!;
    public BattleEnergy Energy => energy;
    public DuverePanel DuverePanel => duverePanel;
    public BattleTime BattleTime => _battleTime;
    public WaveManager WaveManager => _waveManager;
    public UnitManager UnitManager => unitManager;
    public Combo Combo => _combo;
    public BombEffectManager BombEffect => _bombEffectManager;
    public BombRange BombRange => _bombRange;

    /// <summary>The local player's launcher; null until all players are ready.</summary>
    public UnitSpawner? UnitSpawner => _unitSpawner;
    public SkillCountWindow? SkillCountWindow => _unitSpawner?.SkillCountWindow;
    public TimeScaleManager TimeScaleManager => _timeScaleManager ??= Object.Get<TimeScaleManager>()!;
    public bool CutinIsPlaying => _cutIn.IsPlaying;

    public GameObject DamageLabelRoot => _damageLabelRoot;
    public GameObject MagicCountLabelRoot => _magicCountLabelRoot;
    public GameObject UnitSpawnerLabelRoot => _unitSpawnerLabelRoot;
    public GameObject UnitSpawnerSkillCountRoot => _unitSpawnerSkillCountRoot;
    public GameObject UnitSpawnerSkillGoEffectRoot => _unitSpawnerSkillGoEffectRoot;
    public GameObject UnitSpawnerMultiUserNumRoot => _unitSpawnerMultiUserNumRoot;

    public Camera FieldCamera => _camera;
    public Camera BehindCamera => _behindCamera;
    public Camera InfrontCamera => _infrontCamera;
    public Camera UICamera => _infrontCamera;
    public Rectangle UITransform => _uiCanvas.Object.Rectangle!;
    public Vector2 CenterPosition => new(_centerPosition.Position.X, _centerPosition.Position.Y);
    public float GetEnemyAppearingPositionY => _enemyAppearingPosition.Position.Y;

    /// <inheritdoc cref="UnitManager.OnStrike"/>
    public Signal<Unit> OnStrike => unitManager.OnStrike;

    /// <inheritdoc cref="UnitManager.OnStrike"/>
    public Signal<Unit> OnFinishedStrike => unitManager.OnFinishedStrike;

    /// <inheritdoc cref="UnitManager.OnStrike"/>
    public Signal<Unit> OnLaunchedMagic => unitManager.OnLaunchedMagic;

    /// <summary>True once the battle is won and the cats play their victory motion.</summary>
    public bool UnitPlayGladMotion { get; set; }

    /// <summary>Set by the tutorial to allow launches while the clock is paused.</summary>
    public bool EnableArrowForcibly { get; set; }

    public int CurrentSlotIndex => _unitSpawner.IsAlive() ? _unitSpawner.CurrentSlot : 0;

    float IBattle.ElapsedTime => _battleTime.ElapsedTime;
    bool IBattle.IsPause => _battleTime.IsPause;
    bool IBattle.IsScrollingToNextWave => _backGround.IsShowingNext;
    IBattleProgress? IBattle.Progress => _progress;
    GameObject IBattle.Field => unitManager.Object;
    IReadOnlyList<Party?> IBattle.Parties => energy.Parties;
    int IBattle.EnemyCount => unitManager.EnemyCount;
    int IBattle.PartyJuniorCount => unitManager.PartyJuniorCount;
    IPartyUnit? IBattle.DefenseLine => unitManager.DefenseLine;
    int IBattle.HazardWallCount => Shot.HazardWalls.Count();

    /// <summary>Converts a screen point to canvas coordinates.</summary>
    public Vector2 GetUIPointToScreenPoint(Vector2 point) => UITransform.FromScreen(point);

    /// <summary>Converts a field position to canvas coordinates.</summary>
    public Vector2 GetUIPointToWorldPoint(Vector3 world) => GetUIPointToScreenPoint(_camera.WorldToScreen(world));

    /// <summary>Converts a field position to the position that appears at the same spot under the foreground camera.</summary>
    public Vector3 GetWorldPositionFieldToInfront(Vector3 world) => _infrontCamera.ScreenToWorld(_camera.WorldToScreen(world));

    public Vector3 GetUnitSpawnPosition(RoomPlayer player) =>
        (_unitSpawnerPositions.GetValueOrDefault(player) ?? _unitSpawnPosition).Position;

    public IReadOnlyList<Party?> GetParties() => energy.Parties;

    /// <summary>The slot's cat, or null for an empty slot.</summary>
    public Party? GetCharacter(int slot) => energy.GetCharacter(slot);
    public float GetMoneyIncreaseFor(float time) => energy.GetMoneyIncreaseFor(time);

    /// <summary>Gives money to every player in the room.</summary>
    /// <param name="position">Where the coins spawn.</param>
    public void IncreaseMoney(int money, Vector3 position) => energy.IncreaseMoney(money, position);
    public void IncreaseUnitTurnCount(Party party, bool useSkill) => energy.IncreaseUnitTurnCount(party, useSkill);

    /// <summary>Adds the hits of a flying cat to the combo.</summary>
    public void IncreaseStrikeAttackHit(int count)
    {
        _combo.Increase(count);
        energy.IncreaseHitCountBonusForBomb(_combo.Count);
    }

    public void IncreaseDestroyBonusForBomb(EnemyUnit enemy) => energy.IncreaseDestroyBonusForBomb(enemy);
    public void PlayHitStop() => TimeScaleManager.HitStop();
    public void SetDefenseLineLifeLabel(int current, int max) => _defenseLineLifeLabel.Set(current, max);
    public void ShowDefenseLineLifeLabel() => _defenseLineLifeLabel.Show();
    public void HideDefenseLineLifeLabel() => _defenseLineLifeLabel.Hide();

    public void SetCurrentSkillNumber(int value, bool ready)
    {
        if (_unitSpawner.IsAlive())
            _unitSpawner.SetSkillNumber(value, ready);
    }

    public void SetActiveUnitSpawnerGameObject(bool on)
    {
        foreach (var root in (ReadOnlySpan<GameObject>)[_unitSpawnerLabelRoot,
            _unitSpawnerSkillCountRoot, _unitSpawnerSkillGoEffectRoot, _unitSpawnerMultiUserNumRoot])
            root.ActiveSelf = on;
    }

    public void SetActiveOtherDuverePanels(bool on)
    {
        foreach (var unit in duverePanel.Units)
            unit.SetActiveButton(on);
    }

    /// <summary>Creates an enemy that is not one of the chapter's fixed enemies.</summary>
    public EnemyUnit? CreateEnemy(EnemySpecForm form, int level, int lane) => _waveManager.EnemySpawner.CreateEnemy(form, level, lane, -1);

    /// <inheritdoc cref="CreateEnemy(EnemySpecForm, int, int)"/>
    public EnemyUnit? CreateEnemy(EnemySpecForm form, int level, Vector2 position) =>
        _waveManager.EnemySpawner.CreateEnemy(form, level, position.X, position.Y, -1);

    /// <summary>Changes the battle's speed for a number of real seconds, then calls the action.</summary>
    public void ChangeInitialTime(float speed, float time, Action action)
    {
        TimeScaleManager.initialTime = speed;
        Start(DelayMethod(speed * time, () =>
        {
            TimeScaleManager.initialTime = 1;
            action();
        }));
    }

    public static IEnumerator<Wait> DelayMethod(float seconds, Action action)
    {
        yield return Wait.Seconds(seconds);
        action();
    }

    int IBattle.GetEnemyBossCount(BossRank rank) => unitManager.GetEnemyBossCount(rank);
    IReadOnlyList<IPartyUnit> IBattle.FindPartiesByDistance(Vector3 position, float distance, bool ignoreZ) =>
        unitManager.FindPartiesByDistance(position, distance, ignoreZ);
    void IBattle.CreateEnemy(EnemySpecForm form, int level, int lane) => CreateEnemy(form, level, lane);
    void IBattle.CreateEnemy(EnemySpecForm form, int level, Vector2 position) => CreateEnemy(form, level, position);

    void IBattle.CreateParty(PartyForm form, int evolvedCount, int level, Vector2 position) =>
        PartyUnit.Create(form, evolvedCount, position, Vector2.Zero, useSkill: false, level);

    void IBattle.ShakeCamera() => Effector.Instance.ShakeCamera(Effector.ShakeType.Shot);
}
