using System.Numerics;

namespace Orvane.Tests;

internal static class PhysicsScene
{
    /// <summary>A scene in which all layers collide.</summary>
    public static TestGame Create() => TestGame.With(TestContent.Of());

    public static Body Ball(Vector2 at, Vector2 velocity = default, float radius = 0.25f, bool isTrigger = false)
    {
        var ball = new GameObject("ball") { LocalPosition = new(at, 0) };
        var collider = ball.Add<CircleCollider>();
        collider.Radius = radius;
        collider.IsTrigger = isTrigger;
        var body = ball.Add<Body>();
        body.Velocity = velocity;
        body.IsFast = velocity != default;
        return body;
    }

    public static BoxCollider Wall(Vector2 at, Vector2 size)
    {
        var wall = new GameObject("wall") { LocalPosition = new(at, 0) }.Add<BoxCollider>();
        wall.Size = size;
        return wall;
    }
}

/// <summary>Records the contacts of its object.</summary>
internal sealed class Listener : Component, IContactEnter, IContactStay, IContactLeave
{
    public List<GameObject> Entered { get; } = [];
    public List<GameObject> Left { get; } = [];
    public int Stays { get; private set; }
    public Action<Contact>? OnEnter { get; set; }

    public void OnContactEnter(Contact contact)
    {
        Entered.Add(contact.Other.Object);
        OnEnter?.Invoke(contact);
    }

    public void OnContactStay(Contact contact) => Stays++;

    public void OnContactLeave(Contact contact) => Left.Add(contact.Other.Object);
}
