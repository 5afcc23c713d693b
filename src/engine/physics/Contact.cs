using System.Numerics;

namespace Orvane.Engine;

/// <summary>A contact between two colliders, from the point of view of one of them.</summary>
public readonly record struct Contact(Collider Own, Collider Other, bool IsTrigger, IReadOnlyList<Vector2> Points)
{
    /// <summary>The other collider's body, or null for a wall.</summary>
    public Body? OtherBody => Other.Body;
}

/// <summary>
/// Receives the start of solid and trigger contacts. Like the other contact interfaces, it is called on the components of the
/// collider's object and of its body's object.
/// </summary>
public interface IContactEnter
{
    void OnContactEnter(Contact contact);
}

/// <summary>Called once per physics step while the contact lasts.</summary>
public interface IContactStay
{
    void OnContactStay(Contact contact);
}

/// <summary>Called when the colliders separate or one of them is disabled or destroyed.</summary>
public interface IContactLeave
{
    void OnContactLeave(Contact contact);
}
