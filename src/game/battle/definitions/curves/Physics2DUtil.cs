using System.Numerics;

namespace Orvane;

/// <summary>Predicts the motion of a body slowed by drag. The body counts as stopped below a small threshold speed.</summary>
public static class Physics2DUtil
{
    public static float GetMoveLengthExpectation(float velocity, float drag) => (velocity - Physics.MaxLinearCorrection) / drag;

    /// <summary>In seconds.</summary>
    public static float GetStopTimeExpectation(float velocity, float drag) => MathF.Log(velocity / Physics.MaxLinearCorrection) / drag;

    /// <summary>The initial speed needed to travel the given distance.</summary>
    public static float GetVelocity(float drag, float moveLength) => drag * moveLength + Physics.MaxLinearCorrection;

    /// <summary>The drag that stops a body after the given distance.</summary>
    public static float GetDrag(float velocity, float moveLength) => (velocity - Physics.MaxLinearCorrection) / moveLength;

    /// <summary>Rotates a body's velocity without changing its speed.</summary>
    /// <param name="diffAngle">In radians, counter-clockwise.</param>
    public static void AddVelocityAngle(Body body, float diffAngle) =>
        body.Push((Vector2.Transform(body.Velocity, Matrix3x2.CreateRotation(diffAngle)) - body.Velocity) * body.Mass);
}
