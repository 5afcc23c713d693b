using System.Numerics;

namespace Orvane.Battles;

/// <summary>A battle unit's visuals, life gauge, and attack and escape sensors.</summary>
public abstract class UnitController : UnitControllerBase
{
    private readonly GameObject? _magicMuzzle;

    /// <summary>Anchor of the life gauge.</summary>
    private readonly GameObject? _lifeGauge;

    private Sensor? _attackTriggerRange;
    private Sensor? _areaBlastRange;
    private Sensor? _escapeTriggerRange;
    private float _attackTriggerRangeCache;
    private float _areaBlastRangeCache;
    private float _escapeTriggerRangeCache;
    private Unit? _unit;

    public Unit Unit => _unit ??= Object.Get<Unit>() ?? throw new InvalidOperationException($"{this} is not attached to a unit.");

    /// <summary>Null before <see cref="CreateLifeGauge"/>.</summary>
    public LifeGauge? LifeGauge { get; private set; }

    /// <summary>The getter returns a world position; the setter takes a position local to the unit.</summary>
    public virtual Vector3 LifeGaugePosition
    {
        get => _lifeGauge.IsAlive() ? _lifeGauge.Position : Object.Position;
        set
        {
            if (_lifeGauge.IsAlive())
                _lifeGauge.LocalPosition = value;
        }
    }

    /// <summary>Where the unit's magic shots spawn.</summary>
    public Vector3 MagicMuzzlePosition => _magicMuzzle.IsAlive() ? _magicMuzzle.Position : PivotPosition;

    /// <summary>The range in which the unit can attack a foe.</summary>
    public Sensor? AttackTriggerRange
    {
        get => _attackTriggerRange;
        set => _attackTriggerRange = value;
    }

    /// <summary>The range of the unit's area attack.</summary>
    public Sensor? AreaBlastRange
    {
        get => _areaBlastRange;
        set => _areaBlastRange = value;
    }

    /// <summary>The range in which foes make the unit flee.</summary>
    public Sensor? EscapeTriggerRange
    {
        get => _escapeTriggerRange;
        set => _escapeTriggerRange = value;
    }

    /// <summary>Keeps the named parts, such as lettering, unmirrored when the unit turns.</summary>
    public virtual void SetNoFlippers(IReadOnlyList<string> parts) { }

    /// <summary>Animates a knockback of the given duration.</summary>
    public virtual void PlayKnockback(float seconds) { }

    /// <summary>Animates being struck by a flying cat.</summary>
    /// <param name="direction">Direction of the flight.</param>
    public virtual void PlayStruck(Vector2 direction) { }

    /// <summary>Creates the life gauge for this kind of unit.</summary>
    public void CreateLifeGauge()
    {
        var name = Unit switch
        {
            { IsDefenseLine: true } => "DefenseLineLifeGaugePrefab",
            { Type: CharacterType.Party } => "PartyUnitLifeGaugePrefab",
            { IsBoss: true } => "BossEnemyUnitLifeGaugePrefab",
            _ => "EnemyUnitLifeGaugePrefab",
        };
        if (RootObject.GetAsset<Battle, Template>(name)?.Instantiate(Object).Get<LifeGauge>() is not { } gauge)
            return;
        LifeGauge = gauge;
        if (!Unit.IsDefenseLine)
        {
            gauge.Initialize(RootObject.GetAssetArray<Battle, Sprite>(name) ?? []);
            gauge.SetElement(Unit.Status.elementType);
        }
        gauge.SetValue(Unit.LifeRate, immediately: true);
    }

    public void ShowLifeGauge() => SwitchLifeGauge(on: true);
    public void HideLifeGauge() => SwitchLifeGauge(on: false);

    /// <summary>Shows the unit's own element beside its life again.</summary>
    public void OverrideElement() => OverrideElement(Unit.Status.elementType);
    public void OverrideElement(ElementType element) => LifeGauge?.SetElement(element);

    /// <summary>Enables or disables the unit's three sensors.</summary>
    public void EnableOptionalCollisions(bool on)
    {
        foreach (var range in (ReadOnlySpan<Sensor?>)[_attackTriggerRange, _areaBlastRange, _escapeTriggerRange])
        {
            if (range is not null)
                range.Object.ActiveSelf = on;
        }
    }

    public void DestroyAttackTriggerRange() => Destroy(ref _attackTriggerRange);
    public void DestroyAreaBlastRange() => Destroy(ref _areaBlastRange);
    public void DestroyEscapeTriggerRange() => Destroy(ref _escapeTriggerRange);
    public void DestroyMagicMuzzle() => _magicMuzzle?.Destroy();

    public void SetAttackTriggerRange(float radius, Vector2 offset = default) =>
        Resize(_attackTriggerRange, ref _attackTriggerRangeCache, radius, offset);

    public void SetAreaBlastRange(float radius, Vector2 offset = default) =>
        Resize(_areaBlastRange, ref _areaBlastRangeCache, radius, offset);

    public void SetEscapeTriggerRange(float radius) => Resize(_escapeTriggerRange, ref _escapeTriggerRangeCache, radius, default);

    protected override void OnLate()
    {
        if (!LifeGauge.IsAlive())
            return;
        LifeGauge.SetValue(Unit.LifeRate, immediately: false);
        if (Unit.IsDefenseLine)
            Battle.Instance.SetDefenseLineLifeLabel(Unit.Life, Unit.TotalLife);
        LifeGauge.Object.Position = LifeGaugePosition;
    }

    private static void Destroy(ref Sensor? range)
    {
        range?.Object.Destroy();
        range = null;
    }

    /// <summary>The offset is applied only when the radius changes. A zero offset keeps the previous one.</summary>
    private static void Resize(Sensor? range, ref float cachedRadius, float radius, Vector2 offset)
    {
        if (range is null || cachedRadius == radius)
            return;
        cachedRadius = radius;
        range.Collider2D.Radius = radius;
        if (offset != Vector2.Zero)
            range.Collider2D.Offset = offset;
    }

    private void SwitchLifeGauge(bool on)
    {
        if (LifeGauge.IsAlive())
            LifeGauge.Object.ActiveSelf = on;
    }
}
