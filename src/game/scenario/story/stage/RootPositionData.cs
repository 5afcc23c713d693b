using System.Numerics;

namespace Orvane.Stories;

/// <summary>Marks a position of the stage. Its object stands at the position's home point.</summary>
public sealed class RootPositionData : Component
{
    private readonly Vector2 _outsidePosition;

    public Vector3 Home => Object.LocalPosition;

    /// <summary>Where the actor of this position enters and leaves.</summary>
    public Vector3 OutsidePosition => new(_outsidePosition, 0);
}
