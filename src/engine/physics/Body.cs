using System.Numerics;
using SolverBody = nkast.Aether.Physics2D.Dynamics.Body;

namespace Orvane.Engine;

/// <summary>
/// Moves its object through the physics of the game: no gravity, and contacts push but never turn. The object's place may be set at
/// any time. The colliders on the object and below it are its shape.
/// </summary>
[Element("Body")]
public sealed class Body : Component
{
    // Next to this any other body is a feather.
    private const float Immovable = 1e12f;

    private Vector2 _force;
    private Vector2? _goal;
    private Vector2 _seen;
    private Vector2 _before;
    private Vector3 _place;
    private float _mass = 1;

    /// <summary>In world units a second.</summary>
    public Vector2 Velocity { get; set; }

    /// <summary>In degrees a second.</summary>
    public float Spin { get; set; }

    public float Mass
    {
        get => _mass;
        set
        {
            _mass = value;
            if (Solid is not null)
                KeepMass();
        }
    }

    /// <summary>How fast it slows down: after a flight of s units its speed is less by s x drag.</summary>
    public float Drag { get; set; }

    /// <summary>
    /// Forces, drag and contacts don't move a kinematic body; its velocity and <see cref="MoveTo"/> do. It pushes others and is noticed
    /// by triggers as before.
    /// </summary>
    public bool IsKinematic { get; set; }

    /// <summary>For what flies: it touches everything on its way, at up to 100 units a second.</summary>
    public bool IsFast { get; set; }

    public Vector2 Position
    {
        get => Collider.Flat(Object.Position);
        set => Object.Position = new Vector3(value, Object.Position.Z);
    }

    internal List<Collider> Shape { get; } = [];

    /// <summary>There from "created" on.</summary>
    internal SolverBody Solid { get; private set; } = null!;

    /// <summary>Changes the velocity at once, the less the heavier the body is.</summary>
    public void Push(Vector2 impulse)
    {
        if (!IsKinematic)
            Velocity += impulse / Mass;
    }

    /// <summary>Pulls during the next physics step alone.</summary>
    public void AddForce(Vector2 force) => _force += force;

    /// <summary>
    /// Brings the body there within the next physics step; on its way it touches and pushes. Of several calls the last one counts.
    /// </summary>
    public void MoveTo(Vector2 position) => _goal = position;

    protected override void OnCreated()
    {
        Solid = Game.Physics.MakeSolid();
        Solid.Tag = this;
        Solid.Enabled = false;
    }

    protected override void OnEnabled()
    {
        SetDown();
        Solid.Enabled = true;
        Game.Physics.Add(this);

        // Colliders that woke up before there was a body have taken themselves for walls.
        foreach (var collider in Object.AllInChildren<Collider>())
        {
            if (collider.IsRunning && collider.Body != this && collider.Object.InParents<Body>() == this)
            {
                collider.Detach();
                collider.Attach();
            }
        }
    }

    protected override void OnDisabled()
    {
        Game.Physics.Remove(this);
        Solid.Enabled = false;
        _force = default;
        _goal = null;
    }

    protected override void OnDestroyed()
    {
        Collider[] left = [.. Shape];
        foreach (var collider in left)
            collider.Detach();
        Game.Physics.Forget(Solid);
        if (Object.IsDestroyed)
            return;
        foreach (var collider in left)
            collider.Attach();
    }

    /// <summary>The solver works a mass out anew whenever the shape changes.</summary>
    internal void KeepMass()
    {
        if (!IsDestroyed)
            Solid.Mass = IsKinematic ? Immovable : _mass;
    }

    /// <summary>What happens once in a step, before anything moves.</summary>
    internal void BeginStep(float seconds)
    {
        _before = Position;
        if (!IsKinematic)
        {
            Velocity /= 1 + Drag * seconds;
            Velocity += _force / Mass * seconds;
        }
        _force = default;
        if (Spin != 0)
            Object.LocalAngle += Spin * seconds;
        Solid.IsBullet = IsFast;
        KeepMass();
    }

    /// <summary>Hands over to the solver. The step may be solved in parts.</summary>
    internal void BeginPart(float secondsLeft)
    {
        if (Position != _seen)
            SetDown();
        Solid.LinearVelocity = (_goal is { } goal ? (goal - Position) / secondsLeft : Velocity).ToSolver();
    }

    /// <summary>Takes over from the solver.</summary>
    internal void EndPart(float seconds)
    {
        var way = Solid.LinearVelocity.ToGame();
        if (IsKinematic)
            Solid.Put(Position + (_goal is null ? Velocity : way) * seconds);
        else if (_goal is null)
            Velocity = way;

        var position = Solid.Position.ToGame();
        if (position == Position)
            return;
        Position = position;
        // Below a turned or scaled parent the object's place differs from this by a hair; only a real change is somebody else's.
        _seen = Position;
    }

    internal void EndStep()
    {
        if (IsKinematic && _goal is { } goal)
        {
            Position = goal;
            Solid.Put(goal);
            _seen = Position;
        }
        _goal = null;
    }

    /// <summary>
    /// Puts the object where it was on its way from the last step but one to the last, until <see cref="PutBack"/>: steps and pictures
    /// come at different rates, and a flight drawn by steps alone stutters.
    /// </summary>
    internal void ShowOnTheWay(float part)
    {
        _place = Object.LocalPosition;
        if (_before != Position && Position == _seen)
            Position = Vector2.Lerp(_before, Position, part);
    }

    internal void PutBack() => Object.LocalPosition = _place;

    private void SetDown()
    {
        _seen = _before = Position;
        Solid.Put(_before);
    }
}
