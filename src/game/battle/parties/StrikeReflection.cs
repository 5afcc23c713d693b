using System.Numerics;

namespace Orvane.Battles;

/// <summary>
/// Bounces a cat off an enemy's box by mirroring one component of its velocity, chosen by the side it hit. If it touches several
/// enemies in one physics step, only the last one counts.
/// </summary>
internal sealed class StrikeReflection
{
    /// <summary>Whether x is mirrored rather than y, indexed by box side (left, bottom, right, top) and velocity quadrant.</summary>
    private static readonly bool[,] ReflectData =
    {
        { false, true, true, false },
        { true, true, false, false },
        { true, false, false, true },
        { false, false, true, true },
    };

    private bool _reversalX;
    private bool _reversalY;

    /// <summary>Call it at the beginning of each physics step.</summary>
    public void Clear() => _reversalX = _reversalY = false;

    /// <param name="from">The vector from the enemy's centre to the cat.</param>
    /// <param name="box">The size of the enemy's box.</param>
    /// <returns>The velocity after the bounce.</returns>
    public Vector2 Reflect(Vector2 velocity, Vector2 from, Vector2 box)
    {
        var incoming = Mirror(velocity);
        _reversalX = ReflectData[SideOf(from, box), QuadrantOf(incoming)];
        _reversalY = !_reversalX;
        return Mirror(incoming);
    }

    private Vector2 Mirror(Vector2 velocity) => new(_reversalX ? -velocity.X : velocity.X, _reversalY ? -velocity.Y : velocity.Y);

    private static int SideOf(Vector2 from, Vector2 box)
    {
        var angle = Degrees(from);
        var corner = Degrees(box);
        return angle <= corner - 180 ? 0
            : angle <= -corner ? 1
            : angle <= corner ? 2
            : angle <= 180 - corner ? 3
            : 0;
    }

    private static int QuadrantOf(Vector2 velocity) => (int)((Degrees(velocity) + 180) / 90) % 4;

    private static float Degrees(Vector2 direction) => float.RadiansToDegrees(MathF.Atan2(direction.Y, direction.X));
}
