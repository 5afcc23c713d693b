/*
 * Runs the game's own unit, manager and collision code in a test, with stubs only where graphics,
 * movement or start-up logic would get in the way. The constructor registers XML templates for a
 * cat and an enemy, opens an offline room and creates the unit manager that answers the battle's
 * queries. Tests then add stub units at fixed places, or launch a real cat, and advance the game
 * by steps or seconds. Stub units are made from the templates, set up from a JSON record and
 * handed to the manager in that order.
 */
using System.Numerics;
using Orvane.Battles;

namespace Orvane.Tests;

/// <summary>A fake battle whose units have real network views, bodies, ranges and state, but no graphics.</summary>
internal sealed class PhysicsBattle : BattleStub, IDisposable
{
    /// <summary>
    /// Builds the XML for one unit. The two range circles are triggers on the given layer, while
    /// the box is a trigger for enemies only: the comparison writes "True" for StubEnemy and
    /// "False" for StubCat.
    /// </summary>
    private static string Unit(Type unit, Type state, string rangeLayer) => $"""
        <Template view="StubUnitView">
          <Object>
            <Component type="NetplayView"/><Component type="{state.Name}"/><Component type="{unit.Name}"/>
            <Component type="StubNetplayController"/><Component type="Body"/>
            <Component type="BoxCollider" Size="0.8,0.8" IsTrigger="{unit == typeof(StubEnemy)}"/>
            <CircleCollider id="_attackTriggerRange" radius="1.5" isTrigger="true" layer="{rangeLayer}">
              <Component type="Sensor"/>
            </CircleCollider>
            <CircleCollider id="_escapeTriggerRange" radius="1.5" isTrigger="true" layer="{rangeLayer}">
              <Component type="Sensor"/>
            </CircleCollider>
          </Object>
        </Template>
        """;

    /// <summary>
    /// The templates refer to the stub types by their short names, so the assembly that declares
    /// them is passed along with the content.
    /// </summary>
    private readonly TestGame _test = TestGame.With(
        TestContent.Of(
            ("templates/NetplayViews/Cat.xml", Unit(typeof(StubCat), typeof(PartyStateManager), "PlayerUnitAttackRange")),
            ("templates/NetplayViews/Enemy.xml", Unit(typeof(StubEnemy), typeof(EnemyStateManager), "EnemyAttackRange"))),
        typeof(PhysicsBattle).Assembly);

    public PhysicsBattle()
    {
        _test.Game.Library.Add(Package.Open(Path.Combine(AppContext.BaseDirectory, "packages", "builtin.zip")));
        // Offline mode has to be on before the room is created, since no server takes part in the
        // test.
        Netplay.Client.IsOffline = true;
        Netplay.Client.CreateRoom(null, new Rooms.RoomOptions());
        // The manager comes before IBattle.Enter because Field, the unit counts and DefenseLine
        // all read it.
        Manager = new GameObject("field").Add<UnitManager>();
        IBattle.Enter(this);
        // The message carries the view id first and the isContinue flag second; the casts fail if
        // the sender changes their order or types.
        NetplayMessageManager.Instance.SetReceivedEvent(
            MessageKey.DestroyUnit, Manager.Object, values => Remove((int)values[0]!, (bool)values[1]!));
    }

    public UnitManager Manager { get; }

    public override GameObject Field => Manager.Object;
    public override int EnemyCount => Manager.EnemyCount;
    public override int PartyJuniorCount => Manager.PartyJuniorCount;
    public override IPartyUnit? DefenseLine => Manager.DefenseLine;

    public StubCat AddCat(Vector2 at, UnitStateType state = UnitStateType.Combat, string record = "{}", bool isShip = false)
    {
        var cat = Make("Cat", at).Get<StubCat>()!;
        // SetUp goes before AddParty, so the manager receives a cat that already has its form,
        // status, state and layer.
        cat.SetUp(record, state, isShip);
        Manager.AddParty(cat);
        // A cat placed directly in combat has no strike to end it, so the manager is told here.
        // Ships and cats in other states skip this.
        if (state == UnitStateType.Combat && !isShip)
            Manager.FinishStriking(cat);
        return cat;
    }

    public StubEnemy AddEnemy(Vector2 at, string record = "{}", int instanceId = -1)
    {
        var enemy = Make("Enemy", at).Get<StubEnemy>()!;
        enemy.SetUp(record, instanceId);
        Manager.AddEnemy(enemy);
        return enemy;
    }

    /// <summary>Launches a real cat, without graphics.</summary>
    /// <param name="velocity">A fraction of the cat's strike speed.</param>
    public PartyUnit Launch(Party party, Vector2 from, Vector2 velocity, bool useSkill = false)
    {
        // Create takes the party by its index, so the party is added first and the last index is
        // passed. With two parties already present, the new one gets index 2.
        Parties.Add(party);
        var cat = PartyUnit.Create(party.SpecForm, from, Parties.Count - 1, velocity, useSkill)!;
        _test.Step();
        return cat;
    }

    /// <summary>
    /// The wall stands at the root of the scene, not under the field object, and is put on the
    /// stage layer.
    /// </summary>
    public GameObject AddWall(string name, Vector2 at, Vector2 size)
    {
        var wall = new GameObject(name) { LocalPosition = new(at, 0), Layer = Consts.StageLayer };
        wall.Add<BoxCollider>().Size = size;
        return wall;
    }

    public void Run(double seconds) => _test.Run(seconds);
    public void Step() => _test.Step();
    public override int GetEnemyBossCount(BossRank rank) => Manager.GetEnemyBossCount(rank);
    public override IReadOnlyList<IPartyUnit> FindPartiesByDistance(Vector3 position, float distance, bool ignoreZ) =>
        Manager.FindPartiesByDistance(position, distance, ignoreZ);

    public void Dispose()
    {
        IBattle.Leave(this);
        _test.Dispose();
    }

    /// <summary>
    /// The name must match a template registered under templates/NetplayViews, which here means
    /// "Cat" or "Enemy".
    /// </summary>
    private static GameObject Make(string template, Vector2 at) =>
        Netplay.Objects.Instantiate("NetplayViews/" + template, new(at, 0), Quaternion.Identity)!;

    /// <summary>
    /// Handles the DestroyUnit message. An id without a view throws, since the lookup result is
    /// used unchecked. Only enemies are taken off the manager here; for a cat, just the object is
    /// destroyed.
    /// </summary>
    private void Remove(int viewId, bool isContinue)
    {
        var unit = Netplay.Objects.Find(viewId)!.Object.Get<Unit>()!;
        if (unit is EnemyUnit enemy)
            Manager.RemoveEnemy(enemy, isContinue);
        unit.Object.Destroy();
    }
}

/// <summary>
/// A cat or ship with 1000 life that a test controls completely. SetUp must be called after
/// creation, because the overridden first frame does no set-up of its own.
/// </summary>
internal sealed class StubCat : PartyUnit
{
    private bool _isShip;

    public override bool IsDefenseLine => _isShip;

    public void SetUp(string record, UnitStateType state, bool isShip)
    {
        _isShip = isShip;
        Form = FakeBattle.Record<PartySpecForm>(record);
        // Form has to be assigned before this line, which copies the element type from it into the
        // status.
        UnitStateManager.SetOriginalStatus(new PartyStatus { life = 1000, elementType = Form!.elementType });
        StateManager.State = state;
        // Only the Strike state gets the strike layer; all other states use the combat layer.
        Object.Layer = state == UnitStateType.Strike ? Consts.StrikeUnitLayer : Consts.CombatUnitLayer;
    }

    /// <summary>The test initialises this cat, and it never moves.</summary>
    protected override void OnFirstFrame() { }
    protected override void OnStep() { }
    protected override void FinishStrike() => StateManager.State = UnitStateType.Combat;
}

/// <summary>
/// An enemy with 1000 life that stays in place but takes damage through the game's own code.
/// </summary>
internal sealed class StubEnemy : EnemyUnit
{
    public void SetUp(string record, int instanceId)
    {
        InstanceID = instanceId;
        Form = FakeBattle.Record<EnemySpecForm>(record);
        UnitStateManager.SetOriginalStatus(new EnemyStatus { life = 1000 });
        Object.Layer = Consts.EnemyLayer;
    }

    /// <summary>The value of each hit before the random factor is applied.</summary>
    public List<int> Hits { get; } = [];

    public override void ExecuteDamage(
        BoostProperties property, int value, bool strikeAttack, float damageBoost, float knockbackAttack, bool isExtra)
    {
        // The value is logged before the base method does the real work, so tests can compare
        // exact numbers.
        Hits.Add(value);
        base.ExecuteDamage(property, value, strikeAttack, damageBoost, knockbackAttack, isExtra);
    }

    /// <summary>The test initialises this enemy, and it never moves.</summary>
    protected override void OnCreated() { }
    protected override void OnStep() { }
}

/// <summary>
/// Collects damage numbers that would otherwise be drawn as labels.
/// </summary>
internal sealed class StubNetplayController : UnitNetplayController
{
    public List<int> Numbers { get; } = [];

    protected override void ShowDamageLabel(Vector3 worldPos, int value, float damageRate) => Numbers.Add(value);
}

/// <summary>A view without graphics or motions.</summary>
internal class StubUnitView : UnitController
{
    public override void Initialize() { }
    /// <summary>
    /// Returns true but calls neither callback, so code waiting for a hit or for the end of a
    /// motion does not continue. FakeUnitView overrides this where a test needs the callbacks.
    /// </summary>
    public override bool PlayAttackMotion(Action<int>? onAction, Action? onFinishedPlay) => true;
    public override bool PlayDamagedMotion(Action? onFinishedPlay) => true;
    public override bool PlayIdleMotion() => true;
    public override bool PlayWalkMotion() => true;
    public override bool PlayGladMotion() => true;
    public override bool PlayAppearMotion(Action? onFinishedPlay) => true;
    public override bool PlayShotMotion(Action? onFinishedPlay) => true;
    public override bool PlayCastingShotMotion() => true;
    public override bool PlaySpecialMotion(string motionName, Action<int>? onAction, Action? onFinishedPlay) => true;
    public override void SwitchStrikeMode(bool o) { }
    public override void SetSprite(Sprite? sprite) { }
}
