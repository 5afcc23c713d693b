using System.Numerics;
using SolverBody = nkast.Aether.Physics2D.Dynamics.Body;

namespace Orvane.Engine;

/// <summary>
/// A rigid body without gravity; contacts push it but never rotate it. The object's position may be set at any time. The
/// colliders on the object and its descendants form its shape.
/// </summary>
[Element("Body")]
public sealed class Body : Component
{
    // A mass so large that no other body can push it.
    private const float Immovable = 1e12f;

    private Vector2 _force;
    private Vector2? _goal;
    private Vector2 _syncedPosition;
    private Vector2 _previousPosition;
    private Vector3 _savedLocalPosition;
    private float _mass = 1;

    /// <summary>In world units per second.</summary>
    public Vector2 Velocity { get; set; }

    /// <summary>In degrees per second.</summary>
    public float Spin { get; set; }

    public float Mass
    {
        get => _mass;
        set
        {
            _mass = value;
            if (Simulated is not null)
                RestoreMass();
        }
    }

    /// <summary>Linear damping: after travelling s units the speed has dropped by s × drag.</summary>
    public float Drag { get; set; }

    /// <summary>
    /// A kinematic body is moved only by its velocity and <see cref="MoveTo"/>, not by forces, drag or contacts. It still pushes
    /// other bodies and sets off triggers.
    /// </summary>
    public bool IsKinematic { get; set; }

    /// <summary>Enables continuous collision detection, reliable up to 100 units per second.</summary>
    public bool IsFast { get; set; }

    public Vector2 Position
    {
        get => Object.Position.AsVector2();
        set => Object.Position = new Vector3(value, Object.Position.Z);
    }

    internal List<Collider> Shape { get; } = [];

    /// <summary>Available after <see cref="OnCreated"/>.</summary>
    internal SolverBody Simulated { get; private set; } = null!;

    /// <summary>Applies an impulse, which changes the velocity immediately.</summary>
    public void Push(Vector2 impulse)
    {
        if (!IsKinematic)
            Velocity += impulse / Mass;
    }

    /// <summary>Applies a force during the next physics step only.</summary>
    public void AddForce(Vector2 force) => _force += force;

    /// <summary>
    /// Moves the body to the position during the next physics step, colliding on the way. The last call before the step wins.
    /// </summary>
    public void MoveTo(Vector2 position) => _goal = position;

    protected override void OnCreated()
    {
        Simulated = Game.Physics.CreateSolverBody();
        Simulated.Tag = this;
        Simulated.Enabled = false;
    }

    protected override void OnEnabled()
    {
        Teleport();
        Simulated.Enabled = true;
        Game.Physics.Add(this);

        // Colliders that were enabled before this body have attached themselves as static walls.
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
        Simulated.Enabled = false;
        _force = default;
        _goal = null;
        // Iterate over a copy: leave listeners may remove colliders.
        foreach (var collider in Shape.ToArray())
            Game.Physics.EndOverlaps(collider);
    }

    protected override void OnDestroyed()
    {
        Collider[] left = [.. Shape];
        foreach (var collider in left)
            collider.Detach();
        Game.Physics.RemoveSolverBody(Simulated);
        if (Object.IsDestroyed)
            return;
        foreach (var collider in left)
            collider.Attach();
    }

    /// <summary>Restores the mass, which the solver recomputes whenever the shape changes.</summary>
    internal void RestoreMass()
    {
        if (!IsDestroyed)
            Simulated.Mass = IsKinematic ? Immovable : _mass;
    }

    /// <summary>Applies drag, forces and spin once per step, before solving.</summary>
    internal void BeginStep(float seconds)
    {
        _previousPosition = Position;
        if (!IsKinematic)
        {
            Velocity /= 1 + Drag * seconds;
            Velocity += _force / Mass * seconds;
        }
        _force = default;
        if (Spin != 0)
            Object.LocalAngle += Spin * seconds;
        Simulated.IsBullet = IsFast;
        RestoreMass();
    }

    /// <summary>Copies the state to the solver before a substep.</summary>
    internal void BeginSubstep(float secondsLeft)
    {
        if (Position != _syncedPosition)
            Teleport();
        Simulated.LinearVelocity = (_goal is { } goal ? (goal - Position) / secondsLeft : Velocity).ToSolver();
    }

    /// <summary>Copies the state back from the solver after a substep.</summary>
    internal void EndSubstep(float seconds)
    {
        var way = Simulated.LinearVelocity.ToGame();
        if (IsKinematic)
            Simulated.Teleport(Position + (_goal is null ? Velocity : way) * seconds);
        else if (_goal is null)
            Velocity = way;

        var position = Simulated.Position.ToGame();
        if (position == Position)
            return;
        Position = position;
        // Under a rotated or scaled parent the position reads back with a rounding error, which must not count as an external move.
        _syncedPosition = Position;
    }

    internal void EndStep()
    {
        if (IsKinematic && _goal is { } goal)
        {
            Position = goal;
            Simulated.Teleport(goal);
            _syncedPosition = Position;
        }
        _goal = null;
    }

    /// <summary>
    /// Interpolates the object's position between the last two physics steps until <see cref="UndoInterpolation"/>. Steps and frames run at
    /// different rates, so movement would stutter otherwise.
    /// </summary>
    internal void Interpolate(float part)
    {
        _savedLocalPosition = Object.LocalPosition;
        if (_previousPosition != Position && Position == _syncedPosition)
            Position = Vector2.Lerp(_previousPosition, Position, part);
    }

    internal void UndoInterpolation() => Object.LocalPosition = _savedLocalPosition;

    private void Teleport()
    {
        _syncedPosition = _previousPosition = Position;
        Simulated.Teleport(_previousPosition);
    }
}
