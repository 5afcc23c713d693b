using System.Numerics;

namespace Orvane.Engine;

/// <summary>A touch event for a widget. All positions are screen points.</summary>
public sealed class PointerEvent
{
    public int Id { get; internal init; }
    public Vector2 Position { get; internal set; }
    public Vector2 PressPosition { get; internal init; }

    /// <summary>The movement since the last event.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>The object on which the touch began.</summary>
    public GameObject? Pressed { get; internal init; }

    /// <summary>How far the wheel was turned: 1 for a notch away from the player or to the left, which scrolls towards the start.</summary>
    public float WheelNotches { get; internal init; }

    /// <summary>
    /// True if an up or drag-end event was not caused by the player, but because input was disabled, the target deactivated or the focus
    /// given to another window.
    /// </summary>
    public bool IsCancelled { get; internal set; }
}

/// <summary>
/// Components subscribe to touch events by implementing this and the following interfaces. An event goes to all listeners on the
/// touched object or on its nearest ancestor that has one. Up and drag-end events go to the object that received the start,
/// wherever the finger is.
/// </summary>
public interface IPointerDown
{
    void OnPointerDown(PointerEvent pointer);
}

public interface IPointerUp
{
    void OnPointerUp(PointerEvent pointer);
}

/// <summary>The finger was lifted on the object that it pressed, without a drag.</summary>
public interface IPointerClick
{
    void OnPointerClick(PointerEvent pointer);
}

/// <summary>The finger moved off the object that it pressed.</summary>
public interface IPointerExit
{
    void OnPointerExit(PointerEvent pointer);
}

public interface IDragBegin
{
    void OnDragBegin(PointerEvent pointer);
}

public interface IDrag
{
    void OnDrag(PointerEvent pointer);
}

public interface IDragEnd
{
    void OnDragEnd(PointerEvent pointer);
}

public interface IWheel
{
    /// <summary>Whether it also scrolls when the wheel is moved sideways. Otherwise that goes to the next ancestor that does.</summary>
    bool TakesSidewaysWheel => false;

    void OnWheel(PointerEvent pointer);
}

/// <summary>Marks a component that also receives the events of a second finger.</summary>
public interface IMultiTouch;
