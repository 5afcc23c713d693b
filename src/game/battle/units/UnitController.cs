using System.Numerics;

namespace Orvane.Battles;

/// <summary>How a unit of the battle looks, and the ranges within which it attacks and flees.</summary>
public abstract class UnitController : UnitControllerBase
{
    private GameObject? _magicMuzzle;
    private Sensor? _attackTriggerRange;
    private Sensor? _areaBlastRange;
    private Sensor? _escapeTriggerRange;
    private float _attackTriggerRangeCache;
    private float _areaBlastRangeCache;
    private float _escapeTriggerRangeCache;
    private Unit? _unit;

    public Unit Unit => _unit ??= Object.Get<Unit>() ?? throw new InvalidOperationException($"{this} stands on no unit.");

    /// <summary>What the unit's animation hangs under, if it has one.</summary>
    public virtual GameObject? FlipbookRoot => null;

    /// <summary>Where the unit's magic shots leave.</summary>
    public Vector3 MagicMuzzlePosition => _magicMuzzle.IsAlive() ? _magicMuzzle.Position : PivotPosition;

    /// <summary>Within it the unit can attack one foe.</summary>
    public Sensor? AttackTriggerRange
    {
        get => _attackTriggerRange;
        set => _attackTriggerRange = value;
    }

    /// <summary>Within it an attack that blasts hits everybody.</summary>
    public Sensor? AreaBlastRange
    {
        get => _areaBlastRange;
        set => _areaBlastRange = value;
    }

    /// <summary>From whom is in it the unit runs away.</summary>
    public Sensor? EscapeTriggerRange
    {
        get => _escapeTriggerRange;
        set => _escapeTriggerRange = value;
    }

    /// <summary>Switches the three ranges that the unit has.</summary>
    public void EnableOptionalCollisions(bool on)
    {
        foreach (var range in (ReadOnlySpan<Sensor?>)[_attackTriggerRange, _areaBlastRange, _escapeTriggerRange])
        {
            if (range is not null)
                range.Object.ActiveSelf = on;
        }
    }

    /// <summary>Shows the life that was hidden until the battle began.</summary>
    public virtual void ShowLifeGauge() { }

    public void DestroyAttackTriggerRange() => Destroy(ref _attackTriggerRange);
    public void DestroyAreaBlastRange() => Destroy(ref _areaBlastRange);
    public void DestroyEscapeTriggerRange() => Destroy(ref _escapeTriggerRange);

    public void DestroyMagicMuzzle()
    {
        _magicMuzzle?.Destroy();
        _magicMuzzle = null;
    }

    public void SetAttackTriggerRange(float radius, Vector2 offset = default) =>
        Resize(_attackTriggerRange, ref _attackTriggerRangeCache, radius, offset);

    public void SetAreaBlastRange(float radius, Vector2 offset = default) =>
        Resize(_areaBlastRange, ref _areaBlastRangeCache, radius, offset);

    public void SetEscapeTriggerRange(float radius) => Resize(_escapeTriggerRange, ref _escapeTriggerRangeCache, radius, default);

    private static void Destroy(ref Sensor? range)
    {
        range?.Object.Destroy();
        range = null;
    }

    /// <summary>An offset comes with a new radius only; none leaves the old one.</summary>
    private static void Resize(Sensor? range, ref float known, float radius, Vector2 offset)
    {
        if (range is null || known == radius)
            return;
        known = radius;
        range.Collider2D.Radius = radius;
        if (offset != Vector2.Zero)
            range.Collider2D.Offset = offset;
    }
}
