using System.Numerics;

namespace Orvane.Engine;

public enum Axis
{
    Vertical,
    Horizontal,
}

/// <summary>What happens at the ends of the content.</summary>
public enum ScrollMovement
{
    /// <summary>The content can be dragged a little past its ends and springs back.</summary>
    Elastic,
    Clamped,
    /// <summary>The content has no limits. Other code decides where it stops.</summary>
    Unrestricted,
}

/// <summary>
/// A viewport over larger content, scrolled by dragging, the mouse wheel or a scroll bar. It uses real time, so lists scroll
/// while a battle is paused.
/// </summary>
[Element("ScrollView", typeof(Mask), typeof(TouchArea))]
[Needs(typeof(Rectangle))]
public sealed class ScrollView : Component, IDragBegin, IDrag, IDragEnd, IWheel
{
    /// <summary>The fraction of the velocity that remains after one second.</summary>
    private const double DecelerationRate = 0.13;

    /// <summary>The rate, per second, at which overscrolled content springs back.</summary>
    private const double SpringRate = 12;
    private const float WheelStep = 110;

    /// <summary>In canvas units. A list that will stop within this distance can be pressed like one that rests.</summary>
    private const float NoticeableDistance = 25;

    private Rectangle? _content;
    private float _dragOffset;
    private float _lastPosition;
    private float _wheelTarget;
    private Vector2 _knownSizes;
    private bool _isWheelScrolling;

    /// <summary>The rectangle that scrolls. Defaults to the first child.</summary>
    public Rectangle? Content
    {
        get => _content ??= Object.Children.Select(child => child.Rectangle).FirstOrDefault(child => child is not null);
        set => _content = value;
    }

    public Axis Axis { get; set; }
    public ScrollMovement Movement { get; set; }

    /// <summary>Whether the content keeps moving after the finger is lifted.</summary>
    public bool Inertia { get; set; } = true;

    /// <summary>Along the axis, in canvas units a second: positive to the right or upwards.</summary>
    public float Velocity { get; set; }

    public ScrollBar? Bar { get; set; }

    /// <summary>Set to false where the wheel turns pages instead.</summary>
    public bool TakesWheel { get; set; } = true;

    public bool IsDragged { get; private set; }

    bool IWheel.TakesSidewaysWheel => !IsVertical;

    internal bool IsMoving => Velocity != 0 || _isWheelScrolling;

    /// <summary>The scroll position: 1 at the top and 0 at the bottom, or 0 at the left and 1 at the right.</summary>
    public float NormalizedPosition
    {
        get
        {
            var (first, last) = Ends();
            return first == last ? (Axis == Axis.Vertical ? 1 : 0) : Math.Clamp((Position - last) / (first - last), 0, 1);
        }
        set
        {
            Object.Rectangle!.LayOut();
            Stop();
            var (first, last) = Ends();
            Position = last + (first - last) * value;
        }
    }

    private bool IsVertical => Axis == Axis.Vertical;

    private float Position
    {
        get => Content is { } content ? Along(new Vector2(content.Object.LocalPosition.X, content.Object.LocalPosition.Y)) : 0;
        set
        {
            if (Content is not { } content)
                return;
            var place = content.Object.LocalPosition;
            content.Object.LocalPosition = IsVertical ? place with { Y = value } : place with { X = value };
        }
    }

    /// <summary>Stops scrolling at the current position.</summary>
    public void Stop()
    {
        Velocity = 0;
        _isWheelScrolling = false;
    }

    /// <summary>
    /// Stops scrolling at a touch. Returns whether the content had still far to go, so that the player could not choose what to press.
    /// </summary>
    internal bool StopForTouch()
    {
        var left = _isWheelScrolling ? _wheelTarget - Position : Velocity / -Math.Log(DecelerationRate);
        var beyond = Movement == ScrollMovement.Unrestricted ? 0 : Position - Limit(Position);
        Stop();
        return Math.Max(Math.Abs(left), Math.Abs(beyond)) > NoticeableDistance;
    }

    void IDragBegin.OnDragBegin(PointerEvent pointer)
    {
        if (Content is null)
            return;
        Stop();
        IsDragged = true;
        // Measure from here, so that the distance moved before the drag threshold does not cause a jump.
        _dragOffset = RubberBand(Position, -1) - Along(Object.Rectangle!.FromScreen(pointer.Position));
        _lastPosition = Position;
    }

    void IDrag.OnDrag(PointerEvent pointer)
    {
        if (IsDragged)
            Position = RubberBand(Along(Object.Rectangle!.FromScreen(pointer.Position)) + _dragOffset, 1);
    }

    void IDragEnd.OnDragEnd(PointerEvent pointer) => IsDragged = false;

    void IWheel.OnWheel(PointerEvent pointer)
    {
        if (!TakesWheel)
            return;
        var (low, high) = Limits();
        _wheelTarget = Math.Clamp((_isWheelScrolling ? _wheelTarget : Position)
            + (IsVertical ? -pointer.WheelNotches : pointer.WheelNotches) * WheelStep, low, high);
        Velocity = 0;
        _isWheelScrolling = true;
    }

    protected override void OnDisabled()
    {
        IsDragged = false;
        Stop();
    }

    protected override void OnLate()
    {
        if (Content is not { } content)
            return;
        content.LayOut();
        var seconds = Time.RealDelta;
        var sizes = new Vector2(Along(content.Size), Along(Object.Rectangle!.Size));
        if (IsDragged)
            TrackVelocity(seconds);
        else if (sizes != _knownSizes && Movement != ScrollMovement.Unrestricted)
            // Snap into range when the content's size has changed. Only overscroll by the player springs back.
            Position = Limit(Position);
        else
            Advance(seconds);
        _knownSizes = sizes;
        _lastPosition = Position;

        Bar?.Show(this, Math.Clamp(sizes.Y / Math.Max(sizes.X, 1), 0, 1));
    }

    /// <summary>Tracks the velocity during a drag. It decays to 0 while the finger is still.</summary>
    private void TrackVelocity(double seconds)
    {
        if (seconds <= 0)
            return;
        var speed = (Position - _lastPosition) / (float)seconds;
        Velocity = float.Lerp(Velocity, speed, (float)Math.Min(1, seconds * 20));
    }

    private void Advance(double seconds)
    {
        var position = Position;
        if (_isWheelScrolling)
        {
            position = float.Lerp(position, _wheelTarget, DecayFraction(seconds, 18));
            _isWheelScrolling = Math.Abs(position - _wheelTarget) > 0.5f;
            Position = _isWheelScrolling ? position : _wheelTarget;
            return;
        }

        var beyond = Movement == ScrollMovement.Unrestricted ? 0 : position - Limit(position);
        if (beyond == 0 && Velocity == 0)
            return;
        Velocity = Inertia ? Velocity * (float)Math.Pow(DecelerationRate, seconds) : 0;
        if (Math.Abs(Velocity) < 5)
            Velocity = 0;
        position += Velocity * (float)seconds;
        if (beyond != 0)
        {
            Velocity *= 1 - DecayFraction(seconds, SpringRate * 2);
            position -= beyond * DecayFraction(seconds, SpringRate);
            if (Math.Abs(beyond) < 0.5f && Velocity == 0)
                position = Limit(position);
        }
        else if (Movement == ScrollMovement.Clamped && position != Limit(position))
        {
            position = Limit(position);
            Velocity = 0;
        }
        Position = position;
    }

    /// <summary>The fraction of a distance covered by exponential decay in the given time, independent of the frame rate.</summary>
    private static float DecayFraction(double seconds, double rate) => (float)(1 - Math.Exp(-seconds * rate));

    private float Along(Vector2 vector) => IsVertical ? vector.Y : vector.X;

    private float Limit(float position)
    {
        var (low, high) = Limits();
        return Math.Clamp(position, low, high);
    }

    private (float Low, float High) Limits()
    {
        var (first, last) = Ends();
        return (Math.Min(first, last), Math.Max(first, last));
    }

    /// <summary>The content positions that show its upper (or right) end and its opposite end. Short content stays at its start.</summary>
    private (float First, float Last) Ends()
    {
        if (Content is not { } content)
            return (0, 0);
        var (view, box) = (Object.Rectangle!.Box, content.Box);
        var upper = Along(view.Max) - Along(box.Max);
        var lower = Along(view.Min) - Along(box.Min);
        if (Along(content.Size) > Along(view.Size))
            return (upper, lower);
        return IsVertical ? (upper, upper) : (lower, lower);
    }

    /// <summary>
    /// Applies rubber-band resistance past the ends. With <paramref name="sense"/> -1 it computes the inverse: the finger
    /// position for a content position.
    /// </summary>
    private float RubberBand(float position, int sense)
    {
        var inside = Limit(position);
        var beyond = Math.Abs(position - inside);
        if (beyond == 0 || Movement == ScrollMovement.Unrestricted)
            return position;
        if (Movement == ScrollMovement.Clamped)
            return inside;
        var limit = Along(Object.Rectangle!.Size) / 2;
        var pulled = sense > 0 ? limit * beyond / (beyond + limit) : limit * beyond / Math.Max(1, limit - beyond);
        return inside + Math.Sign(position - inside) * pulled;
    }
}
