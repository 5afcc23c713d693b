using System.Numerics;

namespace Orvane.Battles;

/// <summary>A circle around an enemy that slows down whoever flies into it.</summary>
public sealed class Barrier : Component
{
    private readonly float _speedDownRate = 0.5f;

    /// <param name="radius">In the world, whatever the size of the circle in the template.</param>
    public void Setup(float radius)
    {
        var scale = radius / Object.Get<CircleCollider>()!.Radius;
        Object.LocalScale = new Vector3(scale, scale, 1);
    }

    public void Execute(Unit unit) => unit.Velocity *= _speedDownRate;
}
