using System.Numerics;

namespace Orvane.Engine;

/// <summary>
/// Shows <see cref="Height"/> world units around its position on the whole screen. It renders the objects of its own view (see
/// <see cref="GameObject.IsSeparateView"/>) that are on a layer of its mask and between its near and far distances.
/// </summary>
public sealed class Camera : Component
{
    /// <summary>The oldest camera whose object is active and tagged "MainCamera".</summary>
    public static Camera? Main =>
        Game.Current.Drawing.AllCameras.Find(static camera => camera.Object is { IsActive: true, Tag: "MainCamera" });

    /// <summary>A camera with a greater depth draws later and receives touches first.</summary>
    public float Depth { get; set; }

    /// <summary>World units from the lower to the upper edge: 10 in menus, 16 in battle.</summary>
    public float Height { get; set; } = 10;

    /// <summary>Bit n selects layer n.</summary>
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

    /// <summary>The world point under a screen point, at the given distance in front of the camera.</summary>
    public Vector3 ScreenToWorld(Vector2 point, float distance = 0)
    {
        Matrix3x2.Invert(View, out var inverse);
        var world = Vector2.Transform(point, inverse);
        return new Vector3(world, Object.Position.Z + distance);
    }

    /// <summary>Converts to viewport coordinates: (0, 0) is the lower left corner of the screen, (1, 1) the upper right.</summary>
    public Vector2 WorldToViewport(Vector3 world) => WorldToScreen(world) / new Vector2(Screen.Width, Screen.Height);

    public Vector3 ViewportToWorld(Vector2 part, float distance = 0) =>
        ScreenToWorld(part * new Vector2(Screen.Width, Screen.Height), distance);

    protected override void OnCreated() => Game.Drawing.AllCameras.Add(this);

    protected override void OnDestroyed() => Game.Drawing.AllCameras.Remove(this);

    internal bool Sees(GameObject target, float z)
    {
        var distance = z - Object.Position.Z;
        return (LayerMask >> target.Layer & 1) != 0 && distance >= Near && distance <= Far;
    }
}
