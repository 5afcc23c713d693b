/*
 * Turns the keys of one part into a Pose for a given frame. At starts from Pose.AtRest and
 * overwrites only the channels that have keys. Move, turn, scale and fade are interpolated with
 * the earlier key's easing, while cell and front jump from key to key. The lookups compare frame
 * numbers in array order, so a channel's keys must ascend by frame.
 */
namespace Orvane.Engine;

/// <summary>How one part moves in one motion.</summary>
internal sealed class MotionTrack
{
    public MotionKey[] Move { get; init; } = [];
    public MotionKey[] Turn { get; init; } = [];
    public MotionKey[] Scale { get; init; } = [];
    public MotionKey[] Fade { get; init; } = [];

    /// <summary>X is the index of the cell in the rig.</summary>
    public MotionKey[] Cell { get; init; } = [];
    public MotionKey[] Front { get; init; } = [];

    public Pose At(float frame)
    {
        var pose = Pose.AtRest;
        if (Move.Length > 0)
            Interpolate(Move, frame, out pose.MoveX, out pose.MoveY);
        if (Turn.Length > 0)
            Interpolate(Turn, frame, out pose.Turn, out _);
        if (Scale.Length > 0)
            Interpolate(Scale, frame, out pose.ScaleX, out pose.ScaleY);
        if (Fade.Length > 0)
            Interpolate(Fade, frame, out pose.Fade, out _);
        if (LastKeyAt(Cell, frame) is { } cell)
            pose.Cell = (int)cell.X;
        if (LastKeyAt(Front, frame) is { } front)
            pose.IsInFront = front.X > 0;
        return pose;
    }

    private static void Interpolate(MotionKey[] keys, float frame, out float x, out float y)
    {
        // Ends on the first key after the frame. With keys at 0 and 10 and frame 4, next is 1 and
        // t is 0.4. Of two keys on one frame the later wins, so the divisor below stays above
        // zero.
        var next = 0;
        while (next < keys.Length && keys[next].Frame <= frame)
            next++;
        var from = keys[Math.Max(0, next - 1)];
        (x, y) = (from.X, from.Y);
        // Outside the keys, the nearest key's value holds.
        if (next == 0 || next == keys.Length)
            return;

        var to = keys[next];
        var part = from.ProgressAt((frame - from.Frame) / (to.Frame - from.Frame));
        x += (to.X - x) * part;
        y += (to.Y - y) * part;
    }

    /// <summary>The last key at or before the frame, or null before the first key.</summary>
    private static MotionKey? LastKeyAt(MotionKey[] keys, float frame)
    {
        for (var i = keys.Length - 1; i >= 0; i--)
        {
            if (keys[i].Frame <= frame)
                return keys[i];
        }
        return null;
    }
}

internal enum MotionEase
{
    Linear,
    In,
    Out,
    Smooth,
    Over,
    Hold,
}

/// <param name="Ease">The interpolation towards the next key.</param>
internal readonly record struct MotionKey(float Frame, float X, float Y, MotionEase Ease)
{
    /// <summary>
    /// Over passes the target and comes back: t = 0.5 gives 1.0875, t = 1 gives 1. Hold takes the
    /// default 0, which keeps the earlier value until the next key.
    /// </summary>
    public float ProgressAt(float t) => Ease switch
    {
        MotionEase.Linear => t,
        MotionEase.In => t * t,
        MotionEase.Out => 1 - (1 - t) * (1 - t),
        MotionEase.Smooth => t * t * (3 - 2 * t),
        MotionEase.Over => 1 + (2.7f * (t - 1) + 1.7f) * (t - 1) * (t - 1),
        _ => 0,
    };
}
