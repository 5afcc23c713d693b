using System.Numerics;

namespace Orvane.Engine;

/// <summary>
/// The room that a piece of interface takes. It hangs on two points of its parent's rectangle, given in parts of it (0 left or
/// bottom, 1 right or top); where the two differ, it grows and shrinks with its parent.
/// </summary>
public sealed class Rectangle : Component
{
    private Vector2 _size;
    private Vector2 _pivot = new(0.5f);
    private Fit _fit;
    private bool _isWaiting;

    /// <summary>Called after the size has changed.</summary>
    public event Action? Resized;

    public Vector2 AnchorMin { get; set; } = new(0.5f);
    public Vector2 AnchorMax { get; set; } = new(0.5f);

    /// <summary>Sets both anchors.</summary>
    public Anchors Anchor
    {
        get => new(AnchorMin, AnchorMax);
        set => (AnchorMin, AnchorMax) = (value.Min, value.Max);
    }

    /// <summary>The point of the rectangle that lies at the object's position; the rectangle turns and grows around it.</summary>
    public Vector2 Pivot
    {
        get => _pivot;
        set
        {
            var before = Box;
            _pivot = value;
            MoveChildren(before);
        }
    }

    public Vector2 Size
    {
        get => _size;
        set
        {
            if (_size == value)
                return;
            var before = Box;
            _size = value;
            MoveChildren(before);
            LayOutLater();
            Object.Parent?.Rectangle?.LayOutLater();
            Resized?.Invoke();
        }
    }

    public float Width
    {
        get => _size.X;
        set => Size = _size with { X = value };
    }

    public float Height
    {
        get => _size.Y;
        set => Size = _size with { Y = value };
    }

    /// <summary>Lets the rectangle follow the size of its text, its picture or its group.</summary>
    public Fit Fit
    {
        get => _fit;
        set
        {
            _fit = value;
            LayOutLater();
        }
    }

    /// <summary>The size that the content asks for; the present one when nothing does.</summary>
    public Vector2 PreferredSize => Object.Get<IPreferredSize>()?.PreferredSize ?? _size;

    /// <summary>In the object's own units.</summary>
    public Box Box => new(-_pivot * _size, (Vector2.One - _pivot) * _size);

    /// <summary>The place of the pivot, counted from the point of the parent on which the rectangle hangs.</summary>
    public Vector2 Offset
    {
        get => Flat(Object.LocalPosition) - HangingPoint(ParentBox);
        set => Object.LocalPosition = new Vector3(value + HangingPoint(ParentBox), Object.LocalPosition.Z);
    }

    private Box ParentBox => Object.Parent?.Rectangle?.Box ?? default;

    /// <summary>The four corners in the world, from the lower left one clockwise.</summary>
    public Vector3[] WorldCorners()
    {
        var box = Box;
        return
        [
            Object.ToWorld(new Vector3(box.Min, 0)),
            Object.ToWorld(new Vector3(box.Min.X, box.Max.Y, 0)),
            Object.ToWorld(new Vector3(box.Max, 0)),
            Object.ToWorld(new Vector3(box.Max.X, box.Min.Y, 0)),
        ];
    }

    /// <summary>A point of this rectangle, in its own units, as a point of the screen.</summary>
    public Vector2 ToScreen(Vector2 local) => Vector2.Transform(local, Game.Drawing.PlaneOf(Object));

    /// <summary>A point of the screen in this rectangle's own units.</summary>
    public Vector2 FromScreen(Vector2 point) =>
        Matrix3x2.Invert(Game.Drawing.PlaneOf(Object), out var toLocal) ? Vector2.Transform(point, toLocal) : Vector2.Zero;

    /// <summary>
    /// Sizes and positions follow changes once a frame, before drawing. Who has to measure or to scroll at once calls this first.
    /// </summary>
    public void LayOut() => Game.Layout.Run();

    /// <summary>Called when something has changed that the size or the children's places may depend on.</summary>
    internal void LayOutLater()
    {
        if (_isWaiting || _fit == Fit.None && Object.Get<LayoutGroup>() is null)
            return;
        _isWaiting = true;
        Game.Layout.Add(this);
    }

    internal void Settle()
    {
        // What happens in here is no reason to call this rectangle once more, so it goes on waiting until the end.
        try
        {
            if (_fit != Fit.None)
            {
                var preferred = PreferredSize;
                Size = new Vector2(_fit == Fit.Height ? _size.X : preferred.X, _fit == Fit.Width ? _size.Y : preferred.Y);
            }
            Object.Get<LayoutGroup>()?.Arrange();
        }
        finally
        {
            _isWaiting = false;
        }
    }

    /// <summary>Keeps the rectangle where it hangs while its parent's changes, or appears.</summary>
    internal void Follow(Box before, Box after)
    {
        var move = HangingPoint(after) - HangingPoint(before);
        Object.LocalPosition += new Vector3(move, 0);
        Size += (AnchorMax - AnchorMin) * (after.Size - before.Size);
    }

    private static Vector2 Flat(Vector3 position) => new(position.X, position.Y);

    private Vector2 HangingPoint(Box parent) => parent.Min + parent.Size * (AnchorMin + (AnchorMax - AnchorMin) * _pivot);

    private void MoveChildren(Box before)
    {
        var after = Box;
        var children = Object.Children;
        for (var i = 0; i < children.Count; i++)
            children[i].Rectangle?.Follow(before, after);
    }
}
