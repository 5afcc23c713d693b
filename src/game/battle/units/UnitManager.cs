using System.Numerics;
using System.Runtime.InteropServices;

namespace Orvane.Battles;

/// <summary>
/// Tracks the units on the field. Each client keeps its own lists, which agree because every spawn and removal is broadcast.
/// Units, shots and particles are children of its object.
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

    /// <summary>Raised with the instance id of a defeated enemy; see <see cref="RemoveEnemy"/>.</summary>
    public Signal<int> OnEnemyDead { get; } = new();

    /// <summary>Raised when a cat is launched, lands or casts its magic, respectively.</summary>
    public Signal<Unit> OnStrike { get; } = new();

    /// <inheritdoc cref="OnStrike"/>
    public Signal<Unit> OnFinishedStrike { get; } = new();

    /// <inheritdoc cref="OnStrike"/>
    public Signal<Unit> OnLaunchedMagic { get; } = new();

    /// <summary>Instance ids of spawned bosses that have not been announced yet.</summary>
    public Queue<int> BossAppearanceIds { get; } = [];

    /// <summary>Number of defeated enemies per tribe.</summary>
    public IReadOnlyDictionary<int, int> DestroyedEnemyCount => _destroyedEnemyCounts;
    public int DestroyedBossCount { get; private set; }

    /// <summary>The landed cats, without copying. Valid until a cat is added or removed.</summary>
    internal ReadOnlySpan<PartyUnit> CombatParties => CollectionsMarshal.AsSpan(_combatParties);

    /// <summary>The corners of the area that landed cats are kept in.</summary>
    public Vector2 MinCatPosition { get; set; } = Vector2.NegativeInfinity;

    /// <inheritdoc cref="MinCatPosition"/>
    public Vector2 MaxCatPosition { get; set; } = Vector2.PositiveInfinity;

    public int EnemyCount => _enemies.Count;

    /// <summary>Includes the ship.</summary>
    public int PartyUnitCount => _parties.Count;

    /// <summary>The ship counts twice.</summary>
    public int PartyJuniorCount => PartyUnitCount + (DefenseLine is null ? 0 : 1);
    public int StrikingPartyCount => _strikingParties.Count;

    /// <summary>The ship, or null if it is not on the field.</summary>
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

    public void RemoveParty(PartyUnit unit) => Unregister(unit);

    /// <summary>Removes an enemy and counts it as defeated. Does nothing if it was already removed.</summary>
    /// <param name="isContinue">True when the field is cleared for a continue; <see cref="OnEnemyDead"/> is then not raised.</param>
    public void RemoveEnemy(EnemyUnit enemy, bool isContinue)
    {
        if (!_enemies.Contains(enemy))
            return;
        Unregister(enemy);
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

    /// <summary>Continues the counts of a saved battle.</summary>
    public void RestoreDestroyedCounts(IReadOnlyDictionary<int, int> enemies, int bosses)
    {
        foreach (var (tribe, count) in enemies)
            _destroyedEnemyCounts[tribe] = count;
        DestroyedBossCount = bosses;
    }

    public void DestroyAll(bool exceptingDefenseLine)
    {
        DestroyParties(exceptingDefenseLine);
        DestroyEnemies();
    }

    /// <summary>Destroys the cats on every client. Flying cats land first.</summary>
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

    /// <summary>Destroys the enemies on this client only and counts them as defeated.</summary>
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

    /// <summary>The boss that spawned first.</summary>
    public EnemyUnit? FindBoss() => _enemies.Find(static enemy => enemy.IsBoss);

    public EnemyUnit? FindNearestSearchableEnemy(Vector3 position) => Nearest(_searchableEnemies, position);

    /// <summary>Only cats that have landed are found.</summary>
    public PartyUnit? FindNearestParty(Vector3 position) => Nearest(_combatParties, position);

    public int GetEnemyBossCount(BossRank rank) => _enemies.Count(enemy => enemy.BossRank == rank);

    /// <summary>Removes a unit from all lists without counting it as defeated.</summary>
    internal void Unregister(Unit unit)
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
