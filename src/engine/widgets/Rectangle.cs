using System.Numerics;

namespace Orvane.Engine;

/// <summary>
/// The layout rectangle of a user-interface object. It is attached to two anchors in its parent's rectangle (0 is left or bottom,
/// 1 is right or top). Along an axis on which the anchors differ, it stretches with the parent.
/// </summary>
public sealed class Rectangle : Component
{
    private Vector2 _size;
    private Vector2 _pivot = new(0.5f);
    private Fit _fit;
    private bool _isQueued;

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

    /// <summary>The point at the object's position, as a fraction of the size. Rotation and resizing happen around it.</summary>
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

    /// <summary>Sizes the rectangle to its text, picture or layout group.</summary>
    public Fit Fit
    {
        get => _fit;
        set
        {
            _fit = value;
            LayOutLater();
        }
    }

    /// <summary>The size that the content needs, or the current size if no component reports one.</summary>
    public Vector2 PreferredSize => Object.Get<IPreferredSize>()?.PreferredSize ?? _size;

    /// <summary>The bounds in local units.</summary>
    public Box Box => new(-_pivot * _size, (Vector2.One - _pivot) * _size);

    /// <summary>The position of the pivot relative to the anchor point in the parent.</summary>
    public Vector2 Offset
    {
        get => Object.LocalPosition.AsVector2() - AnchorPoint(ParentBox);
        set => Object.LocalPosition = new Vector3(value + AnchorPoint(ParentBox), Object.LocalPosition.Z);
    }

    private Box ParentBox => Object.Parent?.Rectangle?.Box ?? default;

    /// <summary>The four corners in world space, clockwise from the lower left.</summary>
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

    /// <summary>Converts a local point to a screen point.</summary>
    public Vector2 ToScreen(Vector2 local) => Vector2.Transform(local, Game.Drawing.LocalToScreen(Object));

    /// <summary>Converts a screen point to a local point.</summary>
    public Vector2 FromScreen(Vector2 point) =>
        Matrix3x2.Invert(Game.Drawing.LocalToScreen(Object), out var toLocal) ? Vector2.Transform(point, toLocal) : Vector2.Zero;

    /// <summary>
    /// Runs pending layout now instead of just before drawing. Call it before measuring or scrolling content that has just
    /// changed.
    /// </summary>
    public void LayOut() => Game.Layout.Run();

    /// <summary>Queues this rectangle for layout after a change that may affect its size or its children's positions.</summary>
    internal void LayOutLater()
    {
        if (_isQueued || _fit == Fit.None && Object.Get<LayoutGroup>() is null)
            return;
        _isQueued = true;
        Game.Layout.Add(this);
    }

    internal void ApplyLayout()
    {
        // The flag stays set until the end, so that the changes made here do not queue this rectangle again.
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
            _isQueued = false;
        }
    }

    /// <summary>Keeps the rectangle anchored when its parent's rectangle changes or is first assigned.</summary>
    internal void Follow(Box before, Box after)
    {
        var move = AnchorPoint(after) - AnchorPoint(before);
        Object.LocalPosition += new Vector3(move, 0);
        Size += (AnchorMax - AnchorMin) * (after.Size - before.Size);
    }

    private Vector2 AnchorPoint(Box parent) => parent.Min + parent.Size * (AnchorMin + (AnchorMax - AnchorMin) * _pivot);

    private void MoveChildren(Box before)
    {
        var after = Box;
        var children = Object.Children;
        for (var i = 0; i < children.Count; i++)
            children[i].Rectangle?.Follow(before, after);
    }
}
