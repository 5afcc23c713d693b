using System.Numerics;

namespace Orvane.Engine;

/// <summary>Two colliders that touch, as one of them sees it.</summary>
public readonly record struct Contact(Collider Own, Collider Other, bool IsTrigger, IReadOnlyList<Vector2> Points)
{
    /// <summary>The body that the other collider belongs to; walls have none.</summary>
    public Body? OtherBody => Other.Body;
}

/// <summary>
/// Components say by these what they want to hear. They hear it when they stand on the collider's object or on that of its body:
/// solid contacts and those in which one side or both are triggers.
/// </summary>
public interface IContactEnter
{
    void OnContactEnter(Contact contact);
}

/// <summary>Once in every physics step while the two touch.</summary>
public interface IContactStay
{
    void OnContactStay(Contact contact);
}

/// <summary>They have parted, or one of them was switched off or destroyed just now.</summary>
public interface IContactLeave
{
    void OnContactLeave(Contact contact);
}
