using System.Numerics;
using System.Runtime.InteropServices;

namespace Orvane.Battles;

/// <summary>
/// Knows who is in the field. Every player's game keeps its own list; since all of them hear of every unit that comes and goes, they hold
/// the same. The units, their shots and effects hang under its object.
/// </summary>
public sealed class UnitManager : Component
{
    private static readonly LiveInstance<UnitManager> Live = new();

    private readonly List<PartyUnit> _parties = [];
    private readonly List<EnemyUnit> _enemies = [];
    private readonly List<EnemyUnit> _searchableEnemies = [];
    private readonly List<PartyUnit> _strikingParties = [];
    private readonly List<PartyUnit> _combatParties = [];
    private readonly Dictionary<int, int> _destroyedEnemyCounts = [];

    public static UnitManager? Instance => Live.Value;

    /// <summary>Brings the instance id of an enemy that was beaten; see <see cref="RemoveEnemy"/>.</summary>
    public Signal<int> OnEnemyDead { get; } = new();

    /// <summary>A cat begins its flight, ends it, has let its magic fly.</summary>
    public Signal<Unit> OnStrike { get; } = new();

    /// <inheritdoc cref="OnStrike"/>
    public Signal<Unit> OnFinishedStrike { get; } = new();

    /// <inheritdoc cref="OnStrike"/>
    public Signal<Unit> OnLaunchedMagic { get; } = new();

    /// <summary>The instance ids of bosses that have come and were not announced yet.</summary>
    public Queue<int> BossAppearanceIds { get; } = [];

    /// <summary>How many enemies of each tribe were beaten.</summary>
    public IReadOnlyDictionary<int, int> DestroyedEnemyCount => _destroyedEnemyCounts;
    public int DestroyedBossCount { get; private set; }

    /// <summary>Those who have landed, without a copy. It holds until one comes or goes.</summary>
    internal ReadOnlySpan<PartyUnit> CombatParties => CollectionsMarshal.AsSpan(_combatParties);

    public int EnemyCount => _enemies.Count;

    /// <summary>The ship is one of them.</summary>
    public int PartyUnitCount => _parties.Count;

    /// <summary>The ship counts twice.</summary>
    public int PartyJuniorCount => PartyUnitCount + (DefenseLine is null ? 0 : 1);
    public int StrikingPartyCount => _strikingParties.Count;

    /// <summary>The ship, while it is there.</summary>
    public PartyUnit? DefenseLine => _parties.Find(unit => unit.IsDefenseLine);

    public static List<EnemyUnit> OverlapEnemiesWithBox(Vector2 min, Vector2 max) =>
    [
        .. Game.Current.Physics.Overlapping(new Box(min, max), Consts.EnemyLayer)
            .Select(collider => collider.Object.Get<EnemyUnit>()).OfType<EnemyUnit>().Distinct(),
    ];

    public static float GetDistance(Vector3 from, Vector3 to, bool ignoreZ) =>
        ignoreZ ? Vector2.Distance(new Vector2(from.X, from.Y), new Vector2(to.X, to.Y)) : Vector3.Distance(from, to);

    public void AddParty(PartyUnit unit)
    {
        if (_parties.Contains(unit))
            return;
        _parties.Add(unit);
        if (unit.State == UnitStateType.Strike)
            _strikingParties.Add(unit);
    }

    public void AddEnemy(EnemyUnit enemy)
    {
        if (_enemies.Contains(enemy))
            return;
        _enemies.Add(enemy);
        if (enemy.Object.Get<Collider>() is not null)
            _searchableEnemies.Add(enemy);
        if (enemy.IsBoss)
            BossAppearanceIds.Enqueue(enemy.InstanceID);
    }

    /// <summary>The cat has landed and fights from now on.</summary>
    public void FinishStriking(PartyUnit unit)
    {
        _strikingParties.Remove(unit);
        if (!_combatParties.Contains(unit))
            _combatParties.Add(unit);
    }

    public void RemoveParty(PartyUnit unit) => Forget(unit);

    /// <summary>Takes an enemy out of the field and counts it as beaten. Nothing happens for one that is out already.</summary>
    /// <param name="isContinue">It made room for another try: nobody who waits for its death hears of it.</param>
    public void RemoveEnemy(EnemyUnit enemy, bool isContinue)
    {
        if (!_enemies.Contains(enemy))
            return;
        Forget(enemy);
        Record(enemy);
        if (!isContinue)
            OnEnemyDead.Invoke(enemy.InstanceID);
    }

    public void Record(EnemyUnit enemy)
    {
        if (enemy.IsBoss)
            DestroyedBossCount++;
        if (enemy.Form is { } form)
            _destroyedEnemyCounts[form.TribalType] = _destroyedEnemyCounts.GetValueOrDefault(form.TribalType) + 1;
    }

    public void DestroyAll(bool exceptingDefenseLine)
    {
        DestroyParties(exceptingDefenseLine);
        DestroyEnemies();
    }

    /// <summary>Ends the cats in every player's game. Who is still in flight lands first.</summary>
    public void DestroyParties(bool exceptingDefenseLine)
    {
        foreach (var unit in _parties.ToArray())
        {
            if (exceptingDefenseLine && unit.IsDefenseLine)
                continue;
            if (unit.State == UnitStateType.Strike)
                unit.StateManager.FinishStrike();
            RemoveParty(unit);
            unit.Destroy(0, isContinue: false);
        }
    }

    /// <summary>Ends the enemies in this player's game alone; they count as beaten.</summary>
    public void DestroyEnemies()
    {
        foreach (var enemy in _enemies.ToArray())
        {
            RemoveEnemy(enemy, isContinue: false);
            enemy.Object.Destroy();
        }
    }

    public List<PartyUnit> FindParties() => [.. _parties];
    public List<EnemyUnit> FindEnemies() => [.. _enemies];
    public List<Unit> FindAll() => [.. _parties, .. _enemies];
    public List<PartyUnit> FindStrikingParties() => [.. _strikingParties];
    public List<PartyUnit> FindPartiesByType(UnitStateType type) => _parties.FindAll(unit => unit.State == type);
    public List<PartyUnit> FindPartiesByRank(BossRank rank) => _parties.FindAll(unit => unit.BossRank == rank);
    public List<Unit> FindEnemiesByRank(BossRank rank) => [.. _enemies.Where(enemy => enemy.BossRank == rank)];

    public List<PartyUnit> FindPartiesByDistance(Vector3 position, float distance, bool ignoreZ) =>
        _parties.FindAll(unit => GetDistance(position, unit.Object.Position, ignoreZ) <= distance);

    public List<EnemyUnit> FindEnemiesByDistance(Vector3 position, float distance, bool ignoreZ) =>
        _enemies.FindAll(enemy => GetDistance(position, enemy.Object.Position, ignoreZ) <= distance);

    /// <summary>The cat that was launched from this slot.</summary>
    public PartyUnit? FindParty(int slotId) => _parties.Find(unit => !unit.IsDefenseLine && unit.SlotId == slotId);

    public EnemyUnit? FindEnemy(int instanceId) => _enemies.Find(enemy => enemy.InstanceID == instanceId);

    /// <summary>The boss that came first.</summary>
    public EnemyUnit? FindBoss() => _enemies.Find(static enemy => enemy.IsBoss);

    public EnemyUnit? FindNearestSearchableEnemy(Vector3 position) => Nearest(_searchableEnemies, position);

    /// <summary>Only cats that have landed are found.</summary>
    public PartyUnit? FindNearestParty(Vector3 position) => Nearest(_combatParties, position);

    public int GetEnemyBossCount(BossRank rank) => _enemies.Count(enemy => enemy.BossRank == rank);

    /// <summary>A unit that is gone must not be found, however it went. Nobody counts it as beaten here.</summary>
    internal void Forget(Unit unit)
    {
        if (unit is PartyUnit party)
        {
            _parties.Remove(party);
            _strikingParties.Remove(party);
            _combatParties.Remove(party);
        }
        else if (unit is EnemyUnit enemy)
        {
            _enemies.Remove(enemy);
            _searchableEnemies.Remove(enemy);
        }
    }

    protected override void OnCreated() => Live.Value = this;

    private static T? Nearest<T>(List<T> units, Vector3 position)
        where T : Unit => units.MinBy(unit => Vector3.DistanceSquared(unit.Object.Position, position));
}
