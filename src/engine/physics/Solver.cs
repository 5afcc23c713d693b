using System.Numerics;

namespace Orvane.Engine;

/// <summary>Between the game's values and those of the physics library.</summary>
internal static class Solver
{
    public static nkast.Aether.Physics2D.Common.Vector2 ToSolver(this Vector2 vector) => new(vector.X, vector.Y);

    public static Vector2 ToGame(this nkast.Aether.Physics2D.Common.Vector2 vector) => new(vector.X, vector.Y);

    /// <summary>Sets a body down somewhere else. What it touches there it notices in the next step.</summary>
    public static void Put(this nkast.Aether.Physics2D.Dynamics.Body body, Vector2 position)
    {
        var place = position.ToSolver();
        body.SetTransformIgnoreContacts(ref place, 0);
    }
}
