using System.Numerics;

namespace Orvane.Engine;

/// <summary>A part's transform and appearance at one moment, relative to the rest pose.</summary>
internal struct Pose
{
    public static readonly Pose AtRest = new() { ScaleX = 1, ScaleY = 1, Fade = 1 };

    public float MoveX;
    public float MoveY;

    /// <summary>Degrees clockwise.</summary>
    public float Turn;
    public float ScaleX;
    public float ScaleY;
    public float Fade;
    public int Cell;
    public bool IsInFront;

    /// <summary>Interpolates between two poses, rotating the shorter way round. Cells switch immediately.</summary>
    public static Pose Blend(in Pose from, in Pose to, float part)
    {
        var pose = to;
        pose.MoveX = from.MoveX + (to.MoveX - from.MoveX) * part;
        pose.MoveY = from.MoveY + (to.MoveY - from.MoveY) * part;
        pose.Turn = from.Turn + MathF.IEEERemainder(to.Turn - from.Turn, 360) * part;
        pose.ScaleX = from.ScaleX + (to.ScaleX - from.ScaleX) * part;
        pose.ScaleY = from.ScaleY + (to.ScaleY - from.ScaleY) * part;
        pose.Fade = from.Fade + (to.Fade - from.Fade) * part;
        return pose;
    }

    /// <summary>The transform from the rest pose to this pose, y down, without the parent's transform.</summary>
    public readonly Matrix3x2 Matrix(float pivotX, float pivotY, bool isMirrored)
    {
        var (sin, cos) = Turn == 0 ? (0, 1) : MathF.SinCos(float.DegreesToRadians(Turn));
        var scaleX = isMirrored ? -ScaleX : ScaleX;
        var matrix = new Matrix3x2(scaleX * cos, scaleX * sin, -ScaleY * sin, ScaleY * cos, 0, 0);
        matrix.M31 = pivotX + MoveX - pivotX * matrix.M11 - pivotY * matrix.M21;
        matrix.M32 = pivotY + MoveY - pivotX * matrix.M12 - pivotY * matrix.M22;
        return matrix;
    }
}
