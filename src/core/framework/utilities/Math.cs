using System.Numerics;

namespace Orvane.Utils;

/// <summary>
/// Score and geometry helpers. Kept out of the parent namespace, where the class would hide <see cref="System.Math"/> from the
/// whole game.
/// </summary>
public static class Math
{
    /// <summary>
    /// Returns the share of a score earned by reducing hit points from one value to another. The shares of successive hits add up
    /// exactly to that of one combined hit.
    /// </summary>
    public static int DevideScore(int score, int MaxHP, int fromHP, int toHP) =>
        (int)((long)score * (MaxHP - toHP) / MaxHP - (long)score * (MaxHP - fromHP) / MaxHP);

    /// <summary>Moves towards the target by the given fraction of the remaining distance per second.</summary>
    public static float Ease(float current, float target, float dt, float movePerSecond) =>
        current + (target - current) * System.Math.Clamp(1 - MathF.Pow(1 - movePerSecond, dt), 0, 1);

    /// <summary>The distance from a point to the infinite line through a ray.</summary>
    public static float Distance(Ray ray, Vector3 pos) =>
        Vector3.Cross(pos - ray.Origin, ray.Direction).Length() / ray.Direction.Length();

    /// <summary>The point on the line through a ray that is nearest to a position.</summary>
    public static Vector3 NearestPoint(Ray ray, Vector3 pos)
    {
        var towardsLine = Vector3.Cross(ray.Direction, Vector3.Cross(ray.Direction, pos - ray.Origin));
        return towardsLine.Length() == 0 ? pos : pos + Vector3.Normalize(towardsLine) * Distance(ray, pos);
    }

    /// <summary>The rotation that makes a flat object face the camera while aligned with a direction.</summary>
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
