using System.Numerics;

namespace Orvane.Utils;

/// <summary>
/// Shares of scores, and geometry. It stands in this namespace because one further up it would hide the platform's own from the whole
/// game.
/// </summary>
public static class Math
{
    /// <summary>
    /// The part of a score that is due for hit points falling from one value to another. The parts of successive falls add up exactly
    /// to what one fall would have given.
    /// </summary>
    public static int DevideScore(int score, int MaxHP, int fromHP, int toHP) =>
        (int)((long)score * (MaxHP - toHP) / MaxHP - (long)score * (MaxHP - fromHP) / MaxHP);

    /// <summary>Comes closer to the target by the given part of the way each second.</summary>
    public static float Ease(float current, float target, float dt, float movePerSecond) =>
        current + (target - current) * System.Math.Clamp(1 - MathF.Pow(1 - movePerSecond, dt), 0, 1);

    /// <summary>From a point to the endless line through a ray.</summary>
    public static float Distance(Ray ray, Vector3 pos) =>
        Vector3.Cross(pos - ray.Origin, ray.Direction).Length() / ray.Direction.Length();

    /// <summary>The point of the line that is nearest to another one.</summary>
    public static Vector3 NearestPoint(Ray ray, Vector3 pos)
    {
        var way = Vector3.Cross(ray.Direction, Vector3.Cross(ray.Direction, pos - ray.Origin));
        return way.Length() == 0 ? pos : pos + Vector3.Normalize(way) * Distance(ray, pos);
    }

    /// <summary>Turns a flat thing to the camera while it lies along a direction.</summary>
    public static Quaternion BillboardLookAt(Camera camera, Vector3 direction)
    {
        var toCamera = Vector3.Transform(Vector3.UnitZ, camera.Object.Rotation);
        var forward = Vector3.Normalize(Vector3.Cross(toCamera, Vector3.Cross(direction, toCamera)));
        var right = Vector3.Normalize(Vector3.Cross(toCamera, forward));
        var up = Vector3.Cross(forward, right);
        return Quaternion.CreateFromRotationMatrix(new Matrix4x4(
            right.X, right.Y, right.Z, 0,
            up.X, up.Y, up.Z, 0,
            forward.X, forward.Y, forward.Z, 0,
            0, 0, 0, 1));
    }
}
