using System.Numerics;

namespace Orvane.Engine;

/// <summary>
/// Shows the world around itself, <see cref="Height"/> units high, over the whole screen. It sees what stands in its own view
/// (see <see cref="GameObject.IsSeenApart"/>), on the layers of its mask, between two distances along z.
/// </summary>
public sealed class Camera : Component
{
    /// <summary>The first one with the tag "MainCamera".</summary>
    public static Camera? Main => FindMain(Game.Current.Scene.Root);

    /// <summary>Of two cameras the one with the greater depth draws later, and gets touches first.</summary>
    public float Depth { get; set; }

    /// <summary>World units from the lower to the upper edge: 10 in menus, 16 in battle.</summary>
    public float Height { get; set; } = 10;

    /// <summary>Bit n stands for layer n.</summary>
    public int LayerMask { get; set; } = -1;

    public float Near { get; set; } = float.NegativeInfinity;
    public float Far { get; set; } = float.PositiveInfinity;

    private float PointsPerUnit => Screen.Height / Height;

    /// <summary>World to screen points.</summary>
    internal Matrix3x2 View
    {
        get
        {
            var position = Object.Position;
            var rotation = Object.Rotation;
            return Matrix3x2.CreateTranslation(-position.X, -position.Y)
                * Matrix3x2.CreateRotation(-2 * MathF.Atan2(rotation.Z, rotation.W))
                * Matrix3x2.CreateScale(PointsPerUnit)
                * Matrix3x2.CreateTranslation(Screen.Width / 2f, Screen.Height / 2f);
        }
    }

    public Vector2 WorldToScreen(Vector3 world) => Vector2.Transform(new Vector2(world.X, world.Y), View);

    /// <summary>The world point behind a screen point, at the given distance in front of the camera.</summary>
    public Vector3 ScreenToWorld(Vector2 point, float distance = 0)
    {
        Matrix3x2.Invert(View, out var inverse);
        var world = Vector2.Transform(point, inverse);
        return new Vector3(world, Object.Position.Z + distance);
    }

    /// <summary>The same in parts of the screen: 0, 0 is the lower left corner, 1, 1 the upper right one.</summary>
    public Vector2 WorldToViewport(Vector3 world) => WorldToScreen(world) / new Vector2(Screen.Width, Screen.Height);

    public Vector3 ViewportToWorld(Vector2 part, float distance = 0) =>
        ScreenToWorld(part * new Vector2(Screen.Width, Screen.Height), distance);

    /// <summary>Shots ask for it in every step, so it makes nothing.</summary>
    private static Camera? FindMain(GameObject parent)
    {
        var children = parent.Children;
        for (var i = 0; i < children.Count; i++)
        {
            if (!children[i].IsActive)
                continue;
            if ((children[i].Tag == "MainCamera" ? children[i].Camera : null) is { } camera)
                return camera;
            if (FindMain(children[i]) is { } below)
                return below;
        }
        return null;
    }

    internal bool Sees(GameObject target, float z)
    {
        var distance = z - Object.Position.Z;
        return (LayerMask >> target.Layer & 1) != 0 && distance >= Near && distance <= Far;
    }
}
