using System.Numerics;
using nkast.Aether.Physics2D.Collision;
using nkast.Aether.Physics2D.Dynamics;
using SolverBody = nkast.Aether.Physics2D.Dynamics.Body;
using SolverContact = nkast.Aether.Physics2D.Dynamics.Contacts.Contact;

namespace Orvane.Engine;

/// <summary>The physics world of a game. Each step moves the bodies and reports contacts. Without bodies a step costs nothing.</summary>
public sealed class Physics
{
    /// <summary>The speed, in units per second, at which a flight counts as finished when its range is computed.</summary>
    public const float MaxLinearCorrection = 0.2f;

    // The farthest a fast body moves in one substep, so that it cannot skip a trigger.
    private const float MaxSubstepDistance = 0.4f;
    private const int MaxSubsteps = 5;

    private readonly Game _game;
    private readonly World _world = new(default(nkast.Aether.Physics2D.Common.Vector2));
    private readonly List<Body> _bodies = [];
    private readonly List<Body> _moving = [];
    private readonly List<Collider> _colliders = [];
    private readonly Dictionary<SolverContact, ContactState> _contacts = [];
    private readonly List<(ContactState ContactState, bool Begins)> _pendingEvents = [];
    private readonly List<ContactState> _touching = [];
    private readonly List<ContactState> _staying = [];
    private readonly TriggerDetector _triggers = new();
    private Layers? _layers;
    private bool _isSolving;

    internal Physics(Game game)
    {
        _game = game;
        Walls = _world.CreateBody();
        _world.ContactManager.BeginContact = OnBegin;
        _world.ContactManager.EndContact = OnEnd;
        _world.ContactManager.PreSolve = OnPreSolve;
        game.During(Phase.Step, Step);
    }

    public Layers Layers => _layers ??= _game.Library.Find<Layers>("layers") ?? new Layers();

    /// <summary>The static body of all colliders that have no body of their own.</summary>
    internal SolverBody Walls { get; }

    /// <summary>The colliders of a layer that currently overlap an axis-aligned rectangle.</summary>
    public List<Collider> Overlapping(Box area, int layer)
    {
        var rectangle = new Outline(area.Center, area.Size / 2, 0, -1);
        return _colliders.FindAll(collider => collider.Object.Layer == layer && rectangle.Overlaps(collider.Outline));
    }

    /// <summary>The colliders on the layers of the mask that contain a world point.</summary>
    public List<Collider> At(Vector2 point, int layerMask = -1) =>
        _colliders.FindAll(collider => (layerMask >> collider.Object.Layer & 1) != 0 && collider.Contains(point));

    internal SolverBody CreateSolverBody()
    {
        var body = _world.CreateBody(bodyType: BodyType.Dynamic);
        body.FixedRotation = true;
        body.SleepingAllowed = false;
        return body;
    }

    internal void RemoveSolverBody(SolverBody body) => _world.Remove(body);

    internal void Add(Body body) => _bodies.Add(body);

    internal void Remove(Body body) => _bodies.Remove(body);

    internal void Add(Collider collider) => _colliders.Add(collider);

    internal void Remove(Collider collider) => _colliders.Remove(collider);

    /// <summary>Ends the collider's trigger contacts immediately.</summary>
    internal void EndOverlaps(Collider collider)
    {
        while (_triggers.TakeOverlap(collider) is { } state)
            Leave(state);
    }

    /// <summary>Moves bodies to their interpolated positions while a frame is drawn.</summary>
    internal void BeginInterpolation()
    {
        foreach (var body in _bodies)
            body.Interpolate(_game.Time.StepFraction);
    }

    internal void EndInterpolation()
    {
        foreach (var body in _bodies)
            body.UndoInterpolation();
    }

    private void Step()
    {
        if (_bodies.Count == 0)
            return;

        // Iterate over a copy: contact listeners may add and remove bodies.
        _moving.Clear();
        _moving.AddRange(_bodies);
        var fastest = 0f;
        foreach (var body in _moving)
        {
            body.BeginStep((float)Time.StepLength);
            if (body.IsFast)
                fastest = MathF.Max(fastest, body.Velocity.Length());
        }

        var parts = Math.Clamp((int)MathF.Ceiling(fastest * (float)Time.StepLength / MaxSubstepDistance), 1, MaxSubsteps);
        for (var left = parts; left > 0; left--)
            Solve((float)Time.StepLength / parts, left);
        foreach (var body in _moving)
        {
            if (body.IsRunning)
                body.EndStep();
        }

        _staying.Clear();
        _staying.AddRange(_touching);
        foreach (var state in _staying)
            Notify<IContactStay>(state, static (listener, contact) => listener.OnContactStay(contact));
    }

    private void Solve(float seconds, int partsLeft)
    {
        foreach (var body in _moving)
        {
            if (body.IsRunning)
                body.BeginSubstep(seconds * partsLeft);
        }
        var haveWallsChanged = false;
        foreach (var collider in _colliders)
            haveWallsChanged |= collider.ApplyChanges() && collider.Body is null;
        if (haveWallsChanged)
            Walls.Teleport(default);

        _triggers.Detect(_colliders, Layers, _pendingEvents);
        _isSolving = true;
        _world.Step(seconds);
        _isSolving = false;

        foreach (var body in _moving)
        {
            if (body.IsRunning)
                body.EndSubstep(seconds);
        }
        for (var i = 0; i < _pendingEvents.Count; i++)
        {
            if (_pendingEvents[i].Begins)
                Enter(_pendingEvents[i].ContactState);
            else
                Leave(_pendingEvents[i].ContactState);
        }
        _pendingEvents.Clear();
    }

    private bool OnBegin(SolverContact contact)
    {
        var a = (Collider)contact.FixtureA.Tag;
        var b = (Collider)contact.FixtureB.Tag;
        contact.Restitution = MathF.Min(a.Bounciness, b.Bounciness);

        contact.GetWorldManifold(out _, out var found);
        Vector2[] points = contact.Manifold.PointCount == 2 ? [found[0].ToGame(), found[1].ToGame()] : [found[0].ToGame()];
        var state = new ContactState(a, b, isTrigger: false, points);
        _contacts[contact] = state;
        _pendingEvents.Add((state, true));
        return true;
    }

    private void OnEnd(SolverContact contact)
    {
        if (!_contacts.Remove(contact, out var state))
            return;
        if (_isSolving)
            _pendingEvents.Add((state, false));
        else
            Leave(state);
    }

    /// <summary>Kinematic bodies pass through walls and through each other.</summary>
    private static void OnPreSolve(SolverContact contact, ref Manifold before)
    {
        var a = ((Collider)contact.FixtureA.Tag).Body;
        var b = ((Collider)contact.FixtureB.Tag).Body;
        if ((a is null || a.IsKinematic) && (b is null || b.IsKinematic))
            contact.Enabled = false;
    }

    private void Enter(ContactState state)
    {
        if (state.IsOver)
            return;
        state.HasBegun = true;
        _touching.Add(state);
        Notify<IContactEnter>(state, static (listener, contact) => listener.OnContactEnter(contact));
    }

    private void Leave(ContactState state)
    {
        state.IsOver = true;
        if (!state.HasBegun)
            return;
        _touching.Remove(state);
        Notify<IContactLeave>(state, static (listener, contact) => listener.OnContactLeave(contact));
    }

    private void Notify<T>(ContactState state, Action<T, Contact> notify)
        where T : class
    {
        Notify(new Contact(state.A, state.B, state.IsTrigger, state.Points), state, notify);
        Notify(new Contact(state.B, state.A, state.IsTrigger, state.Points), state, notify);
    }

    private void Notify<T>(Contact contact, ContactState state, Action<T, Contact> notify)
        where T : class
    {
        NotifyObject(contact.Own.Object, contact, state, notify);
        if (contact.Own.Body is { } body && body.Object != contact.Own.Object)
            NotifyObject(body.Object, contact, state, notify);
    }

    private void NotifyObject<T>(GameObject target, Contact contact, ContactState state, Action<T, Contact> notify)
        where T : class
    {
        var components = target.Components;
        for (var i = 0; i < components.Count;)
        {
            var component = components[i];
            // A listener may end the contact; the remaining ones then receive only the leave event.
            if (component is T listener && component.IsRunning && (!state.IsOver || typeof(T) == typeof(IContactLeave)))
            {
                try
                {
                    notify(listener, contact);
                }
                catch (Exception error)
                {
                    _game.Log.Error($"{component} failed to handle a contact.", error);
                }
            }
            // If the listener removed itself, the next one is now at this index.
            if (i < components.Count && components[i] == component)
                i++;
        }
    }
}
