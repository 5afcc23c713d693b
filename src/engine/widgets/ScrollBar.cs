using System.Numerics;

namespace Orvane.Engine;

/// <summary>Shows and controls the position of a scroll view. Its rectangle is the track and its first child the thumb.</summary>
[Element("ScrollBar", typeof(Picture))]
[Needs(typeof(Rectangle))]
public sealed class ScrollBar : Component, IDragBegin, IDrag
{
    private ScrollView? _view;
    private float _part = 1;
    private float _value;
    private float _grip;

    /// <summary>The minimum length of the thumb.</summary>
    public float Shortest { get; set; } = 48;

    /// <summary>The thumb's position, as <see cref="ScrollView.NormalizedPosition"/>. Setting it scrolls the view.</summary>
    public float Value
    {
        get => _value;
        set
        {
            if (_view.IsAlive())
                _view.NormalizedPosition = value;
        }
    }

    private bool IsVertical => _view is not { Axis: Axis.Horizontal };

    void IDragBegin.OnDragBegin(PointerEvent pointer) => _grip = _value - ValueAt(pointer);

    void IDrag.OnDrag(PointerEvent pointer) => Value = Math.Clamp(ValueAt(pointer) + _grip, 0, 1);

    internal void Show(ScrollView view, float part)
    {
        var value = view.NormalizedPosition;
        if (_view == view && _value == value && _part == part)
            return;
        (_view, _value, _part) = (view, value, part);
        if (Object.Children.Count == 0 || Object.Children[0].Rectangle is not { } thumb)
            return;

        thumb.Object.ActiveSelf = part < 1;
        var track = Object.Rectangle!.Box;
        var length = LengthOfThumb();
        thumb.Size = IsVertical ? thumb.Size with { Y = length } : thumb.Size with { X = length };
        var way = track.Size - thumb.Size;
        var corner = track.Center - thumb.Size / 2;
        corner = IsVertical ? corner with { Y = track.Min.Y + way.Y * value } : corner with { X = track.Min.X + way.X * value };
        thumb.Object.LocalPosition = new Vector3(corner + thumb.Size * thumb.Pivot, 0);
    }

    private float LengthOfThumb()
    {
        var room = IsVertical ? Object.Rectangle!.Height : Object.Rectangle!.Width;
        return Math.Min(room, Math.Max(Shortest, room * _part));
    }

    private float ValueAt(PointerEvent pointer)
    {
        var point = Object.Rectangle!.FromScreen(pointer.Position) - Object.Rectangle.Box.Min;
        var way = (IsVertical ? Object.Rectangle.Height : Object.Rectangle.Width) - LengthOfThumb();
        return (IsVertical ? point.Y : point.X) / Math.Max(way, 1);
    }
}
