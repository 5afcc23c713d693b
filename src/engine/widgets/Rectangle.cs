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
        foreach (var child in Object.Children)
            child.Rectangle?.Follow(before, after);
    }
}
