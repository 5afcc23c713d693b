using System.Numerics;

namespace Orvane;

/// <summary>Applies a 3D impulse to the object's <see cref="FreeBody"/> on creation.</summary>
public sealed class Impluse : Component
{
    public Vector3 force;
    public Vector3 relativeForce;
    public Vector3 torque;
    public Vector3 relativeTorque;

    protected override void OnCreated()
    {
        if (Object.Get<FreeBody>() is not { } body)
            return;
        body.Velocity += (force + Vector3.Transform(relativeForce, Object.Rotation)) / body.Mass;
        body.Spin += (torque + Vector3.Transform(relativeTorque, Object.Rotation)) / body.Mass;
    }
}

/// <summary>Applies an impulse to the object's <see cref="Body"/> on creation.</summary>
public sealed class Impluse2D : Component
{
    public Vector2 force;

    /// <summary>In the object's local space.</summary>
    public Vector2 relativeForce;
    public float torque;

    protected override void OnCreated()
    {
        if (Object.Get<Body>() is not { } body)
            return;
        body.Push(force + Vector2.Transform(relativeForce, Object.Rotation));
        body.Spin += float.RadiansToDegrees(torque / body.Mass);
    }
}
