using System.Numerics;

namespace Orvane.Engine;

/// <summary>The state of a contact between two colliders, from enter to leave.</summary>
internal sealed class ContactState(Collider a, Collider b, bool isTrigger, Vector2[] points)
{
    public Collider A { get; } = a;
    public Collider B { get; } = b;
    public bool IsTrigger { get; } = isTrigger;
    public Vector2[] Points { get; } = points;
    public bool HasBegun { get; set; }
    public bool IsOver { get; set; }
}
