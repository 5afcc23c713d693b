using System.Numerics;

namespace Orvane.Battles;

/// <summary>
/// How a unit looks and moves: in a battle and on the stage of a story. It knows the unit's points, turns it to the left or right and
/// plays its motions.
/// </summary>
public abstract class UnitControllerBase : Component
{
    /// <summary>Two degrees: who looks straight up or down does not turn.</summary>
    private const float IgnoreFlipAngle = 0.03490658f;

    private readonly GameObject? _flipper;
    private readonly List<GameObject> _subFlippers = [];
    private GameObject? _pivot;
    private GameObject? _basement;

    /// <summary>The unit's middle: what others aim at.</summary>
    public Vector3 PivotPosition
    {
        get => Pivot.Position;
        set => Pivot.LocalPosition = value;
    }

    /// <summary>The point where the unit stands. It is read in the world and set within the unit.</summary>
    public virtual Vector3 BasementPosition
    {
        get => Basement.Position;
        set => Basement.LocalPosition = value;
    }

    /// <summary>Where a balloon with words appears.</summary>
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

    /// <summary>Has another part mirrored together with the unit, from now on.</summary>
    public void AddSubFlipper(GameObject flipper)
    {
        _subFlippers.Add(flipper);
        Flip(flipper, Flipped);
    }

    public void LookAt(Vector3 target) => SetFlipAngle(target - PivotPosition);

    /// <summary>Turns the unit to the side of the direction.</summary>
    public void SetFlipAngle(Vector3 angle)
    {
        if (angle.X == 0 && angle.Y == 0 || Flipped == angle.X > 0)
            return;
        if (Math.Abs(MathF.Cos(MathF.Atan2(angle.Y, angle.X))) >= IgnoreFlipAngle)
            Flip(!Flipped);
    }

    /// <summary>Makes something that goes with the unit, at the point where it stands.</summary>
    public GameObject CreateInstance(Template template)
    {
        var made = template.Make(Object);
        made.Position = BasementPosition + made.LocalPosition;
        return made;
    }

    // Each motion says whether it was started. It calls onAction at each of its hits, with the number of the hit, and
    // onFinishedPlay once when it is over.

    public abstract void Initialize();
    public abstract bool PlayAttackMotion(Action<int>? onAction, Action? onFinishedPlay);
    public abstract bool PlayDamagedMotion(Action? onFinishedPlay = null);
    public abstract bool PlayIdleMotion();
    public abstract bool PlayWalkMotion();
    public abstract bool PlayGladMotion();
    public abstract bool PlayAppearMotion(Action? onFinishedPlay);
    public abstract bool PlayShotMotion(Action? onFinishedPlay);
    public abstract bool PlayCastingShotMotion();

    /// <summary>Plays a motion by its name.</summary>
    public abstract bool PlaySpecialMotion(string motionName, Action<int>? onAction, Action? onFinishedPlay);

    /// <summary>Shows the unit as it flies, or as it stands.</summary>
    public abstract void SwitchStrikeMode(bool o);
    public abstract void SetSprite(Sprite? sprite);

    public virtual bool PlaySuicideMotion(Action<int>? onAction, Action? onFinishedPlay) =>
        PlaySpecialMotion("suicide", onAction, onFinishedPlay);
}
