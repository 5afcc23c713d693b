using System.Numerics;

namespace Orvane.Engine;

/// <summary>Shows and controls the position of a scroll view. Its rectangle is the track and its first child the thumb.</summary>
[Element("ScrollBar", typeof(Picture))]
[Needs(typeof(Rectangle))]
public sealed class ScrollBar : Component, IDragBegin, IDrag
{
    private ScrollView? _view;
    private float _visibleFraction = 1;
    private float _value;
    private float _dragOffset;

    /// <summary>The minimum length of the thumb.</summary>
    public float MinThumbLength { get; set; } = 48;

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

    void IDragBegin.OnDragBegin(PointerEvent pointer) => _dragOffset = _value - ValueAt(pointer);

    void IDrag.OnDrag(PointerEvent pointer) => Value = Math.Clamp(ValueAt(pointer) + _dragOffset, 0, 1);

    internal void Show(ScrollView view, float visibleFraction)
    {
        var value = view.NormalizedPosition;
        if (_view == view && _value == value && _visibleFraction == visibleFraction)
            return;
        (_view, _value, _visibleFraction) = (view, value, visibleFraction);
        if (Object.Children.Count == 0 || Object.Children[0].Rectangle is not { } thumb)
            return;

        thumb.Object.ActiveSelf = visibleFraction < 1;
        Object.Get<Picture>()?.IsEnabled = visibleFraction < 1;
        var track = Object.Rectangle!.Box;
        var length = LengthOfThumb();
        thumb.Size = IsVertical ? thumb.Size with { Y = length } : thumb.Size with { X = length };
        var travel = track.Size - thumb.Size;
        var corner = track.Center - thumb.Size / 2;
        corner = IsVertical ? corner with { Y = track.Min.Y + travel.Y * value } : corner with { X = track.Min.X + travel.X * value };
        thumb.Object.LocalPosition = new Vector3(corner + thumb.Size * thumb.Pivot, 0);
    }

    private float LengthOfThumb()
    {
        var trackLength = IsVertical ? Object.Rectangle!.Height : Object.Rectangle!.Width;
        return Math.Min(trackLength, Math.Max(MinThumbLength, trackLength * _visibleFraction));
    }

    private float ValueAt(PointerEvent pointer)
    {
        var point = Object.Rectangle!.FromScreen(pointer.Position) - Object.Rectangle.Box.Min;
        var travel = (IsVertical ? Object.Rectangle.Height : Object.Rectangle.Width) - LengthOfThumb();
        return (IsVertical ? point.Y : point.X) / Math.Max(travel, 1);
    }
}
