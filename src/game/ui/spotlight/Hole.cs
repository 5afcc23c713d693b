/*
 * Moves round holes in a dark cover, keeping each circle's centre and radius in screen pixels. A
 * Show method sets the circle's goal, switches the camera on and, unless the motion is None,
 * starts a tween that changes the circle over time. While the camera is on, OnLate passes the
 * circles to the cover and the rim pictures. The camera's enabled state is thus also the flag for
 * whether the effect is shown.
 */
using System.Numerics;

namespace Orvane.ImageEffects;

/// <summary>Darkens the screen except for one or two circles. Positions and radii are in the world units of its camera.</summary>
public sealed class Hole : Component
{
    public const int MaxCircleCount = Spotlight.HoleCount;

    /// <summary>
    /// In world units. Auto still glides at exactly this distance.
    /// </summary>
    private const float LongestGlide = 5;
    private const double OpenTime = 0.2;
    private const double GlideTime = 0.4;

    /// <summary>The radius of the hole in the picture of the rim.</summary>
    private const float RimRadius = 78;

    private static readonly LiveInstance<Hole> Live = new();

    private readonly Camera _camera = null!;
    private readonly Spotlight _cover = null!;
    private readonly GameObject[] _rims = null!;

    private readonly List<Circle> _circles = [];

    public enum MotionType
    {
        None = 0,
        BlindToOpen = 1,
        Tracking = 2,

        /// <summary>Glides over a short distance, and opens anew over a long one.</summary>
        Auto = 3,
    }

    public static Hole? Instance => Live.Value;

    public Camera Camera => _camera;
    public IReadOnlyList<Circle> Circles => _circles;

    public void Show(Vector3 position, float radius, MotionType motion) => Show1(position, radius, motion);

    public void Show1(Vector3 position, float radius, MotionType motion) => Show(0, position, radius, motion);

    public void Show2(Vector3 position, float radius, MotionType motion) => Show(1, position, radius, motion);

    /// <summary>A single circle is remembered, so that the next one can glide from it.</summary>
    public void Hide()
    {
        _camera.IsEnabled = false;
        if (_circles.Count > 1)
            _circles.Clear();
    }

    protected override void OnCreated()
    {
        Live.Value = this;
        _camera.IsEnabled = false;
    }

    protected override void OnLate()
    {
        if (!_camera.IsEnabled)
            return;
        // Slots without a circle get radius 0, which also scales their rim to nothing.
        for (var i = 0; i < MaxCircleCount; i++)
        {
            var circle = _circles.ElementAtOrDefault(i);
            var center = _cover.Object.Rectangle!.FromScreen(circle?.screenPosition ?? default);
            var radius = circle?.screenRadius ?? 0;
            _cover.SetHole(i, center, radius);
            _rims[i].LocalPosition = new Vector3(center, 0);
            // A radius of 39 gives a scale of 0.5.
            _rims[i].LocalScale = new Vector3(radius / RimRadius);
        }
    }

    private void Show(int index, Vector3 position, float radius, MotionType motion)
    {
        // Show2 may come before Show1. The circle added to fill the gap has radius 0.
        while (_circles.Count <= index)
            _circles.Add(new Circle());
        var circle = _circles[index];
        // Converts the radius to pixels: 2 units, with a camera height of 10 and a screen height
        // of 1000, give 200.
        var (center, size) = (_camera.WorldToScreen(position), radius * Screen.Height / _camera.Height);
        // Measured from the last target, which may be ahead of a circle still in motion.
        var distance = Vector2.Distance(circle.worldPosition, position.AsVector2());
        if (motion == MotionType.Auto)
            motion = distance > LongestGlide ? MotionType.BlindToOpen : MotionType.Tracking;
        circle.worldPosition = position.AsVector2();
        _camera.IsEnabled = true;

        // An earlier tween left running would write to the same circle as the new one.
        circle.Motion?.Stop();
        if (motion != MotionType.Tracking)
            (circle.screenPosition, circle.screenRadius) = (center, motion == MotionType.None ? size : 0);
        if (motion == MotionType.None)
            return;
        // Tracking starts from the circle's current state, so an interrupted motion goes on
        // without a jump. BlindToOpen has just set the centre and radius 0, so only the radius
        // changes.
        var (from, fromSize) = (circle.screenPosition, circle.screenRadius);
        circle.Motion = Tween.Value(this, 0, 1, motion == MotionType.Tracking ? GlideTime : OpenTime, Ease.InOutQuint, part =>
            (circle.screenPosition, circle.screenRadius) = (Vector2.Lerp(from, center, part), float.Lerp(fromSize, size, part)));
    }

    public sealed class Circle
    {
        public Vector2 screenPosition;
        public Vector2 worldPosition;
        public float screenRadius;

        internal Tween? Motion { get; set; }
    }
}
