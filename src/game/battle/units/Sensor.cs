using System.Numerics;

namespace Orvane.Battles;

/// <summary>A circular trigger around a unit that tracks the colliders inside it.</summary>
public sealed class Sensor : Component, IContactEnter, IContactLeave
{
    private CircleCollider? _collider2D;

    /// <summary>The trigger. Its radius and offset may change at any time.</summary>
    public CircleCollider Collider2D => _collider2D ??= Object.Get<CircleCollider>()
        ?? throw new InvalidOperationException($"{this} has no circle.");

    public List<Collider> TouchingColliders { get; } = [];

    /// <summary>The bodies of those colliders, in order of entry. A body stays until its last collider has left.</summary>
    public List<Body> TouchingRigidbodies { get; } = [];

    /// <summary>The nearest body inside, or null if there is none.</summary>
    public Body? FindNearest(Vector3 position) =>
        TouchingRigidbodies.Where(body => body.IsAlive()).MinBy(body => Vector3.DistanceSquared(body.Object.Position, position));

    public void OnContactEnter(Contact contact)
    {
        // Ignore contacts of the unit's other colliders.
        if (contact.Own.Object != Object)
            return;
        TouchingColliders.Add(contact.Other);
        if (contact.OtherBody is { } body && !TouchingRigidbodies.Contains(body))
            TouchingRigidbodies.Add(body);
    }

    public void OnContactLeave(Contact contact)
    {
        if (contact.Own.Object != Object)
            return;
        TouchingColliders.Remove(contact.Other);
        if (contact.OtherBody is { } body && !TouchingColliders.Exists(other => other.IsAlive() && other.Body == body))
            TouchingRigidbodies.Remove(body);
    }

    protected override void OnStep() => TouchingRigidbodies.RemoveAll(static body => !body.IsAlive());

    protected override void OnDisabled()
    {
        TouchingColliders.Clear();
        TouchingRigidbodies.Clear();
    }
}
