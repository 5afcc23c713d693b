using System.Numerics;

namespace Orvane.Engine;

/// <summary>Moves and rotates its object in three dimensions, without collisions.</summary>
public sealed class FreeBody : Component
{
    public float Mass { get; set; } = 1;
    public Vector3 Velocity { get; set; }

    /// <summary>Angular velocity: the rotation axis scaled by radians per second.</summary>
    public Vector3 Spin { get; set; }

    protected override void OnStep()
    {
        const float seconds = (float)Time.StepLength;
        Object.Position += Velocity * seconds;
        if (Spin != Vector3.Zero)
            Object.Rotation = Quaternion.CreateFromAxisAngle(Vector3.Normalize(Spin), Spin.Length() * seconds) * Object.Rotation;
    }
}
