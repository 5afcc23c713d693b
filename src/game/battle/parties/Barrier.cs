using System.Numerics;

namespace Orvane.Battles;

/// <summary>A circle around an enemy that slows down cats flying into it.</summary>
public sealed class Barrier : Component
{
    private readonly float _speedDownRate = 0.5f;

    /// <param name="radius">In world units, regardless of the template's size.</param>
    public void Setup(float radius)
    {
        var scale = radius / Object.Get<CircleCollider>()!.Radius;
        Object.LocalScale = new Vector3(scale, scale, 1);
    }

    public void Execute(Unit unit) => unit.Velocity *= _speedDownRate;
}
