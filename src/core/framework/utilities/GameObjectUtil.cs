using System.Numerics;

namespace Orvane;

/// <summary>Finds objects by position and layer. Destroyed objects are skipped; on equal distance the first one wins.</summary>
public static class GameObjectUtil
{
    public static GameObject? FindNearestObject(IEnumerable<GameObject?> objects, Vector3 position) =>
        Nearest(objects, target => target.Position - position);

    public static T? FindNearestObject<T>(IEnumerable<T?> components, Vector3 position)
        where T : Component => Nearest(components, component => component.Object.Position - position);

    /// <summary>The nearest one within a box.</summary>
    public static T? FindNearestObject<T>(IEnumerable<T?> components, Vector3 position, Vector3 center, Vector3 extents)
        where T : Component =>
        Nearest(components, component =>
        {
            var offset = Vector3.Abs(component.Object.Position - center);
            var isInside = offset.X <= extents.X && offset.Y <= extents.Y && offset.Z <= extents.Z;
            return isInside ? component.Object.Position - position : null;
        });

    /// <summary>Returns the component nearest to the ray's origin among those within an angle, in degrees, of its direction.</summary>
    public static T? FindNearestObject<T>(IEnumerable<T?> components, Ray ray, float maxAngle)
        where T : Component =>
        Nearest(components, component =>
        {
            var offset = component.Object.Position - ray.Origin;
            return AngleBetween(ray.Direction, offset) <= maxAngle ? offset : null;
        });

    /// <summary>
    /// Searches the parent and its descendants depth first for an object on one of the layers. Bit n of the mask is layer n.
    /// </summary>
    public static GameObject? FindChildWithLayer(GameObject parent, int layerMask) => WithLayer(parent, layerMask).FirstOrDefault();

    /// <inheritdoc cref="FindChildWithLayer"/>
    public static List<GameObject> FindChildrenWithLayer(GameObject parent, int layerMask) => [.. WithLayer(parent, layerMask)];

    public static bool IsDestroyed(IDestroyable? target) => !target.IsAlive();

    private static IEnumerable<GameObject> WithLayer(GameObject parent, int layerMask)
    {
        if ((layerMask >> parent.Layer & 1) != 0)
            yield return parent;
        foreach (var found in parent.Children.SelectMany(child => WithLayer(child, layerMask)))
            yield return found;
    }

    /// <param name="offsetTo">Returns the offset to a candidate, or null to exclude it.</param>
    private static T? Nearest<T>(IEnumerable<T?> candidates, Func<T, Vector3?> offsetTo)
        where T : class, IDestroyable
    {
        T? nearest = null;
        var best = float.MaxValue;
        foreach (var candidate in candidates)
        {
            if (!candidate.IsAlive() || offsetTo(candidate)?.LengthSquared() is not { } distance || nearest is not null && distance >= best)
                continue;
            (nearest, best) = (candidate, distance);
        }
        return nearest;
    }

    private static float AngleBetween(Vector3 a, Vector3 b)
    {
        var lengths = a.Length() * b.Length();
        return lengths == 0 ? 0 : float.RadiansToDegrees(MathF.Acos(Math.Clamp(Vector3.Dot(a, b) / lengths, -1, 1)));
    }
}
