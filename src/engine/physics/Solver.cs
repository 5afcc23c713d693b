using System.Numerics;

namespace Orvane.Engine;

/// <summary>Conversions between the engine's types and the physics library's.</summary>
internal static class Solver
{
    public static nkast.Aether.Physics2D.Common.Vector2 ToSolver(this Vector2 vector) => new(vector.X, vector.Y);

    public static Vector2 ToGame(this nkast.Aether.Physics2D.Common.Vector2 vector) => new(vector.X, vector.Y);

    /// <summary>Teleports a body. Contacts at the new position are found in the next step.</summary>
    public static void Teleport(this nkast.Aether.Physics2D.Dynamics.Body body, Vector2 position)
    {
        var place = position.ToSolver();
        body.SetTransformIgnoreContacts(ref place, 0);
    }
}
