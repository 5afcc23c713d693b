/*
 * Lets battle logic be tested without physics, by replacing the battle and its units with objects
 * that a test fills in and inspects. The battle keeps a list of units and answers counts, searches
 * and target queries from it, while requests to spawn units are only recorded. Each unit derives
 * its status from a base status plus its active effects, keeps its own damage total and writes
 * many of the calls it receives into a text log. Time passes only when a test runs the underlying
 * game, and the battle must be disposed so that it is left again.
 */
using System.Numerics;
using System.Text;
using Orvane.Assets;
using Orvane.Battles;

namespace Orvane.Tests;

/// <summary>A fake battle with fake units that stay where the test puts them. It uses game time as its clock.</summary>
internal sealed class FakeBattle : BattleStub, IDisposable
{
    private readonly TestGame _test;
    /// <summary>
    /// True when the constructor made the game itself. Dispose then ends that game, while a game
    /// passed in stays with its caller.
    /// </summary>
    private readonly bool _isOwnGame;

    /// <param name="test">The game to run in, or null to create one.</param>
    public FakeBattle(TestGame? test = null)
    {
        _isOwnGame = test is null;
        _test = test ?? TestGame.Empty();
        Root = new GameObject("field");
        IBattle.Enter(this);
    }

    /// <summary>
    /// Add fills this list and the counts, searches and target queries read it. Nothing here takes
    /// a unit out, so a unit with no life left is still counted and found.
    /// </summary>
    public List<FakeUnit> Units { get; } = [];
    /// <summary>
    /// Spawn requests, recorded without making units. A request by lane has the default position
    /// and a request by position has lane -1, so a test can tell which overload was called.
    /// </summary>
    public List<(EnemySpecForm Form, int Level, int Lane, Vector2 Position)> CreatedEnemies { get; } = [];

    public List<(int Id, int Level, Vector2 Position)> CreatedParties { get; } = [];

    public override float ElapsedTime => (float)_test.Game.Time.Game;
    public GameObject Root { get; }
    public override int PartyJuniorCount => Units.Count(unit => unit.Type == CharacterType.Party);
    public override IPartyUnit? DefenseLine => Units.Find(unit => unit.IsDefenseLine);

    public override GameObject Field => Root;

    /// <summary>Parses a record from JSON with the game's record reader.</summary>
    public static T Record<T>(string json)
        where T : Form =>
            (T)RecordReader.Create(Game.Current.Library.TypeRegistry, typeof(T).Name, Encoding.UTF8.GetBytes(json), typeof(T).Name);

    /// <summary>Applies an effect to a fresh status and returns the new value of one field.</summary>
    public static float Modify<T>(StatusEffectForm effect, float strength, string name, float before)
        where T : UnitStatus, new()
    {
        // Only a public field is found. A misspelled name gives null, which fails when the field's
        // type is read below.
        var field = typeof(T).GetField(name)!;
        var status = new T();
        // The value is converted to the field's own type, so integer fields can be tested through
        // the same float signature. Converting to int rounds halves to the even number: 2.5
        // becomes 2.
        field.SetValue(status, Convert.ChangeType(before, field.FieldType));
        effect.Modify(status, strength);
        return Convert.ToSingle(field.GetValue(status));
    }

    /// <summary>
    /// SetUp has to run before the unit is used, because its Status and Effects are null until
    /// then. New units go to the end of the list, and DefenseLine returns the first match in that
    /// order.
    /// </summary>
    public FakeUnit Add(CharacterType type, int life = 1000, float x = 0, float y = 0)
    {
        var unit = new GameObject(type.ToString(), Root) { LocalPosition = new(x, y, 0) }.Add<FakeUnit>();
        unit.SetUp(this, type, life);
        Units.Add(unit);
        return unit;
    }

    public void Run(double seconds) => _test.Run(seconds);
    public void Step() => _test.Step();
    public override int GetEnemyBossCount(BossRank rank) => Units.Count(unit => unit.Type == CharacterType.Enemy && unit.BossRank == rank);

    /// <summary>
    /// The distance is measured over all three axes whatever ignoreZ says, and the limit itself
    /// counts as inside. Matches come back in the order of Units, not sorted by distance.
    /// </summary>
    public override IReadOnlyList<IPartyUnit> FindPartiesByDistance(Vector3 position, float distance, bool ignoreZ) =>
        [.. Units.Where(unit => unit.Type == CharacterType.Party && Vector3.Distance(unit.Object.Position, position) <= distance)];

    public override void CreateEnemy(EnemySpecForm form, int level, int lane) => CreatedEnemies.Add((form, level, lane, default));
    public override void CreateEnemy(EnemySpecForm form, int level, Vector2 position) => CreatedEnemies.Add((form, level, -1, position));
    public override void CreateParty(PartyForm form, int evolvedCount, int level, Vector2 position) =>
        CreatedParties.Add((form.id, level, position));

    public void Dispose()
    {
        // The battle is left while its game still exists.
        IBattle.Leave(this);
        if (_isOwnGame)
            _test.Dispose();
    }
}

/// <summary>A fake cat, ship or enemy that tracks its life and effects and logs every other call.</summary>
internal sealed class FakeUnit : Component, IPartyUnit, IEnemyUnit
{
    private FakeBattle _field = null!;
    /// <summary>
    /// Damage is kept apart from Status because Status is replaced on each rebuild. With 1000 life
    /// and 250 damage, Life is 750 and LifeRate is 0.75. Healing is not capped, so this can go
    /// below zero and lift Life above the maximum.
    /// </summary>
    private int _damage;

    public CharacterType Type { get; private set; }
    /// <summary>
    /// The starting point of each rebuild. A value that should outlast a rebuild belongs here,
    /// since one set directly on Status is lost with the old object.
    /// </summary>
    public PartyStatus Base { get; } = new();
    public StatusEffectManager Effects { get; private set; } = null!;
    public List<string> Calls { get; } = [];

    public UnitSpecForm? Form { get; set; }
    public UnitStatus Status { get; private set; } = null!;
    public UnitStateType State { get; set; } = UnitStateType.Combat;
    public BossRank BossRank { get; set; }
    public bool IsDefenseLine { get; set; }
    public bool IsMine { get; set; } = true;
    public int ClassificationId { get; set; }
    public int Life => Status.life - _damage;
    public float LifeRate => (float)Life / Status.life;
    public float CreateTime { get; set; }
    public UnitControllerBase Controller => Object.GetOrAdd<FakeUnitView>();
    public Vector2 Velocity { get; set; }
    public UnitType UnitType { get; set; } = UnitType.None;
    public int RemainingShotCount { get; set; }
    public Signal<IUnit> OnStriked { get; } = new();
    public Enemy Enemy { get; set; } = new(1);
    public IReadOnlyList<ActionPattern> ValidActionPatterns { get; set; } = [];
    public IReadOnlyList<IUnit> Targets { get; set; } = [];
    IEnumerable<StatusEffect> IUnit.StatusEffects => Effects.StatusEffects;

    /// <summary>
    /// The order matters: the life must be in Base and the effect manager must exist before Rebuild
    /// reads them.
    /// </summary>
    public void SetUp(FakeBattle field, CharacterType type, int life)
    {
        _field = field;
        Type = type;
        Base.life = life;
        Effects = new StatusEffectManager(this);
        Rebuild();
    }

    /// <summary>Recalculates the status from the base status and the active effects.</summary>
    public void Rebuild()
    {
        Status = Base.Clone();
        Effects.Modify();
    }

    /// <summary>
    /// This call and the three below reset Status from Base and then let the effect manager handle
    /// the event. They do not call Effects.Modify themselves.
    /// </summary>
    public void CallOnStart() => RebuildWith(Effects.CallOnStart);
    public void CallOnFinishedStrike() => RebuildWith(Effects.CallOnFinishedStrike);
    public void CallOnStrikeFriend(IUnit friend) => RebuildWith(() => Effects.CallOnStrikeFriend(friend));
    public void CallOnStrikeAttacked(IUnit foe) => RebuildWith(() => Effects.CallOnStrikeAttacked(foe));

    public void UpdateInCombat()
    {
        if (Effects.UpdateInCombat().HasChanged)
            Rebuild();
    }

    public void AddStatusEffects(
        IUnit? attacher, IReadOnlyList<StatusEffectForm?> effects, float value,
        StatusEffect.UseType useType, StatusEffectForm.CallOnMethod callOnMethod)
    {
        // The manager takes one value and one use type per effect, so the single arguments are
        // repeated. Three effects with value 5 give [5, 5, 5], and null entries are counted too.
        Effects.Add(attacher, effects, [.. effects.Select(_ => value)], [.. effects.Select(_ => useType)]);
        // Only these two moments start a rebuild here; for other values the effects are just
        // added.
        if (callOnMethod == StatusEffectForm.CallOnMethod.FinishedStrike)
            CallOnFinishedStrike();
        else if (callOnMethod == StatusEffectForm.CallOnMethod.Start)
            CallOnStart();
    }

    public void RemoveStatusEffect(StatusEffect effect)
    {
        if (Effects.Remove([effect.InstanceId]))
            Rebuild();
    }

    public void RemoveStatusEffect(StatusEffectForm form)
    {
        if (Effects.Remove(form).Length > 0)
            Rebuild();
    }

    /// <summary>
    /// Sides are told apart by comparing Type. Friends includes the unit itself, the defense line
    /// is left out of both sides, and target types not listed give an empty list.
    /// </summary>
    public IReadOnlyList<IUnit> FindCombatTargets(TargetType type) => type switch
    {
        TargetType.Me => [this],
        TargetType.Friends => [.. _field.Units.Where(unit => unit.Type == Type && !unit.IsDefenseLine)],
        TargetType.Foes or TargetType.UpperFoes => [.. _field.Units.Where(unit => unit.Type != Type && !unit.IsDefenseLine)],
        _ => [],
    };

    /// <summary>
    /// Healing lowers the damage total, so a negative value hurts: IncreaseLife(-750) on a unit
    /// with 1000 life leaves 250.
    /// </summary>
    public void IncreaseLife(int value) => _damage -= value;
    public void Freeze(float duration) => Calls.Add($"frozen {duration}");
    public void DamageByPoison(float damage, GameObjectContainer effect) => Calls.Add($"poison {damage}");
    public void DamageByReflection(float value) => Calls.Add($"reflection {value}");
    public void CreateDamageLabel(int value, float damageRate) => Calls.Add($"label {value}");

    /// <summary>
    /// The asset name doubles as the handle, so the later "hidden" entry names the same effect as
    /// the "shown" one. A disabled template logs nothing and returns an empty string.
    /// </summary>
    public string CreateParticle(GameObjectContainer template, bool isChild, float duration)
    {
        if (!template.IsEnabled)
            return "";
        Calls.Add($"shown {template.GetAssetName()}");
        return template.GetAssetName();
    }

    public void DestroyParticle(string guid) => Calls.Add($"hidden {guid}");
    public void LookAt(Vector3 target) { }
    public void OverrideElement(ElementType element) => Calls.Add($"element {element}");
    public void ExecuteKnockback(float power) => Calls.Add($"knockback {power}");
    public void ExecuteBlow(Vector2 power) => Calls.Add($"blow {power.X} {power.Y}");

    /// <summary>
    /// Only logged, so the unit loses no life and a test can compare the exact value and element.
    /// </summary>
    public void DamageByShot(
        IUnit owner, float value, GameObjectContainer? hitEffect, float hitEffectInterval, ElementType element, BoostProperties property) =>
        Calls.Add($"shot {value} {element}");

    public void LaunchShots(IReadOnlyList<ShotLauncherForm?> launchers, float value, BoostProperties property) =>
        Calls.Add($"launch {value} {property}");

    public IReadOnlyList<IUnit> GetAttackTargets(bool areaBlast) => Targets;

    /// <summary>
    /// Reports success without running the pattern, which leaves only the log entry as evidence.
    /// </summary>
    public bool ExecuteActionPattern(ActionPattern pattern)
    {
        Calls.Add($"pattern {pattern.RegistedId}");
        return true;
    }

    /// <summary>
    /// Calls back before returning, so a pattern waiting for its shots can go on at once. Unlike
    /// the overload that takes a value, it logs nothing.
    /// </summary>
    public void LaunchShots(IReadOnlyList<ShotLauncherForm?> launchers, ActionPattern pattern, BoostProperties property, Action finished) =>
        finished();
    public void LaunchShotsNoMotion(IReadOnlyList<ShotLauncherForm?> launchers, ActionPattern pattern, BoostProperties property) { }
    public GameObject? CreateBarrier(float radius) => null;
    public void ExecuteExtraDamageByStrikeAttack(IUnit striker, GameObjectContainer effect) => Calls.Add("extra attack");
    public void ExecuteExtraDamageByStrikeMagic(IUnit striker, GameObjectContainer effect) => Calls.Add("extra magic");

    private void RebuildWith(Action moment)
    {
        Status = Base.Clone();
        moment();
    }

    /// <summary>Finishes every motion immediately, with one hit.</summary>
    private sealed class FakeUnitView : StubUnitView
    {
        public override bool PlayAttackMotion(Action<int>? onAction, Action? onFinishedPlay) =>
            PlaySpecialMotion("attack", onAction, onFinishedPlay);

        public override bool PlaySpecialMotion(string motionName, Action<int>? onAction, Action? onFinishedPlay)
        {
            // The hit, with number 0, comes before the end of the motion, and both callbacks have
            // run by the time the caller gets its result.
            onAction?.Invoke(0);
            onFinishedPlay?.Invoke();
            return true;
        }
    }
}
