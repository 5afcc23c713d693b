using System.Numerics;

namespace Orvane.Battles;

public abstract partial class Unit : IContactEnter
{
    /// <summary>Duration of one escape, in seconds.</summary>
    private const float DurationByEscape = 1;

    private const float KinematicAfterWall = 1;
    private const float EscapeForce = 50;

    private readonly FixedTimer _escapeTime = new();
    private bool _escaping;

    /// <summary>Direction from the unit to the foe it is fleeing from.</summary>
    private Vector2 _escapeAngle;
    private bool _sideTouchByEscape;
    private bool _bottomTouchByEscape;
    private Body? _body;

    public Body Body => _body ??= Object.Get<Body>() ?? throw new InvalidOperationException($"{this} has no body.");

    public Vector2 Velocity
    {
        get => Body.Velocity;
        set => Body.Velocity = value;
    }

    /// <summary>Flees from foes in escape range. Call once per physics step, before the unit's normal movement.</summary>
    /// <returns>Whether the unit is fleeing.</returns>
    public bool TryEscape()
    {
        if (Controller.EscapeTriggerRange is { TouchingRigidbodies.Count: > 0 } range)
        {
            // A unit pressed against the bottom wall has nowhere to flee.
            if (_bottomTouchByEscape)
                return false;
            if (!_escaping && !_escapeTime.IsActive)
                return BeginEscape(range);
            if (_escaping && !_escapeTime.IsActive)
            {
                _escaping = false;
                return false;
            }
            if (_escapeAngle != Vector2.Zero)
            {
                if (_sideTouchByEscape)
                    _escapeAngle = new Vector2(0, _escapeAngle.Y > 0 ? 1 : -1);
                Escape(-_escapeAngle);
                return true;
            }
        }
        _escaping = _sideTouchByEscape = _bottomTouchByEscape = false;
        return false;
    }

    /// <summary>Runs in a direction for one physics step.</summary>
    public void Escape(Vector2 angle)
    {
        if (angle == Vector2.Zero)
            return;
        angle = Vector2.Normalize(angle);
        Body.AddForce(angle * Status.escapeVelocity * EscapeForce);
        SetFlipAngle(new Vector3(angle, 0));
        Controller.PlayWalkMotion();
    }

    /// <summary>Turns to the side of the point, unless the unit always faces the same way.</summary>
    public void LookAt(Vector3 target)
    {
        if (form is { flippable: true })
            Controller.LookAt(target);
    }

    public void SetFlipAngle(Vector3 angle)
    {
        if (form is { flippable: true })
            Controller.SetFlipAngle(angle);
    }

    public virtual void OnContactEnter(Contact contact)
    {
        if (contact.IsTrigger || State != UnitStateType.Combat || contact.Other.Object.Layer != Consts.StageLayer)
            return;
        if (Status.escapeVelocity > 0)
            SetStageTouch(contact);
        Body.IsKinematic = true;
        Call(ResetKinematic, KinematicAfterWall);
    }

    protected void ResetKinematic() => Body.IsKinematic = false;

    private bool BeginEscape(Sensor range)
    {
        _escapeAngle = Vector2.One;
        if (range.FindNearest(Object.Position) is not { } nearest)
            return false;
        var toFoe = nearest.Position - Body.Position;
        if (toFoe != Vector2.Zero)
            _escapeAngle = Vector2.Normalize(toFoe);
        _escapeTime.Enable(DurationByEscape);
        _escaping = true;
        return true;
    }

    private void SetStageTouch(Contact contact)
    {
        switch (contact.Other.Object.Name)
        {
            case "LeftCollider" or "RightCollider":
                _sideTouchByEscape = true;
                break;
            case "FloorCollider":
                _bottomTouchByEscape = true;
                break;
        }
    }
}
