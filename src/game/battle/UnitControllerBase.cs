using System.Numerics;

namespace Orvane.Battles;

/// <summary>
/// The view of a unit, in battles and story scenes: its anchor points, the direction it faces and its motions.
/// </summary>
public abstract class UnitControllerBase : Component
{
    /// <summary>Two degrees, in radians. Directions this close to vertical do not flip the unit.</summary>
    private const float IgnoreFlipAngle = 0.03490658f;

    private readonly GameObject? _flipper;
    private readonly List<GameObject> _subFlippers = [];
    private GameObject? _pivot;
    private GameObject? _basement;

    /// <summary>The unit's centre, which other units aim at.</summary>
    public Vector3 PivotPosition
    {
        get => Pivot.Position;
        set => Pivot.LocalPosition = value;
    }

    /// <summary>The position of the unit's feet. The getter returns world space; the setter takes local space.</summary>
    public virtual Vector3 BasementPosition
    {
        get => Basement.Position;
        set => Basement.LocalPosition = value;
    }

    /// <summary>Where speech balloons appear.</summary>
    public Vector2 BalloonPosition { get; set; }

    /// <summary>The part that is mirrored when the unit turns.</summary>
    public GameObject Flipper => _flipper ?? Object;

    /// <summary>Units are drawn facing left; a mirrored one faces right.</summary>
    public bool Flipped => Flipper.LocalScale.X < 0;

    private GameObject Pivot => _pivot ??= new GameObject("pivot", Object);
    private GameObject Basement => _basement ??= new GameObject("basement", Object);

    public static void Flip(GameObject flipper, bool reverse)
    {
        var scale = flipper.LocalScale;
        flipper.LocalScale = scale with { X = reverse ? -Math.Abs(scale.X) : Math.Abs(scale.X) };
    }

    public void SetPivotByLocalPosition(Vector2 position) => PivotPosition = new Vector3(position, 0);

    public virtual void Flip(bool reverse)
    {
        Flip(Flipper, reverse);
        foreach (var flipper in _subFlippers)
            Flip(flipper, reverse);
    }

    /// <summary>Registers another object to be mirrored together with the unit.</summary>
    public void AddSubFlipper(GameObject flipper)
    {
        _subFlippers.Add(flipper);
        Flip(flipper, Flipped);
    }

    public void LookAt(Vector3 target) => SetFlipAngle(target - PivotPosition);

    /// <summary>Faces left or right according to the direction.</summary>
    public void SetFlipAngle(Vector3 angle)
    {
        if (angle.X == 0 && angle.Y == 0 || Flipped == angle.X > 0)
            return;
        if (Math.Abs(MathF.Cos(MathF.Atan2(angle.Y, angle.X))) >= IgnoreFlipAngle)
            Flip(!Flipped);
    }

    /// <summary>Instantiates a template as a child of the unit, at its feet.</summary>
    public GameObject CreateInstance(Template template)
    {
        var made = template.Instantiate(Object);
        made.Position = BasementPosition + made.LocalPosition;
        return made;
    }

    // Each Play method returns whether the motion started. It calls onAction with the hit index at each hit, and
    // onFinishedPlay once at the end.

    public abstract void Initialize();
    public abstract bool PlayAttackMotion(Action<int>? onAction, Action? onFinishedPlay);
    public abstract bool PlayDamagedMotion(Action? onFinishedPlay = null);
    public abstract bool PlayIdleMotion();
    public abstract bool PlayWalkMotion();
    public abstract bool PlayGladMotion();
    public abstract bool PlayAppearMotion(Action? onFinishedPlay);
    public abstract bool PlayShotMotion(Action? onFinishedPlay);
    public abstract bool PlayCastingShotMotion();

    public abstract bool PlaySpecialMotion(string motionName, Action<int>? onAction, Action? onFinishedPlay);

    /// <summary>Switches between the flying and the standing look.</summary>
    public abstract void SwitchStrikeMode(bool o);
    public abstract void SetSprite(Sprite? sprite);

    public virtual bool PlaySuicideMotion(Action<int>? onAction, Action? onFinishedPlay) =>
        PlaySpecialMotion("suicide", onAction, onFinishedPlay);
}
