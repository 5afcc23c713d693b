using System.Numerics;

namespace Orvane;

/// <summary>Foretells the flight of a body that its drag slows down. It counts as stopped at a small speed, not at none.</summary>
public static class Physics2DUtil
{
    public static float GetMoveLengthExpectation(float velocity, float drag) => (velocity - Physics.MaxLinearCorrection) / drag;

    /// <summary>In seconds.</summary>
    public static float GetStopTimeExpectation(float velocity, float drag) => MathF.Log(velocity / Physics.MaxLinearCorrection) / drag;

    /// <summary>The speed at which a flight of that length starts.</summary>
    public static float GetVelocity(float drag, float moveLength) => drag * moveLength + Physics.MaxLinearCorrection;

    /// <summary>The drag that ends a flight after that length.</summary>
    public static float GetDrag(float velocity, float moveLength) => (velocity - Physics.MaxLinearCorrection) / moveLength;

    /// <summary>Turns the way of a body; its speed stays.</summary>
    /// <param name="diffAngle">In radians, counter-clockwise.</param>
    public static void AddVelocityAngle(Body body, float diffAngle) =>
        body.Push((Vector2.Transform(body.Velocity, Matrix3x2.CreateRotation(diffAngle)) - body.Velocity) * body.Mass);
}
