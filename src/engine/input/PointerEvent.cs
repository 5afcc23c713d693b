using System.Numerics;

namespace Orvane.Engine;

/// <summary>What a finger does to a widget. All places are screen points.</summary>
public sealed class PointerEvent
{
    public int Id { get; internal init; }
    public Vector2 Position { get; internal set; }
    public Vector2 PressPosition { get; internal init; }

    /// <summary>The movement since the last event.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>What the finger first touched.</summary>
    public GameObject? Pressed { get; internal init; }

    /// <summary>How far the wheel was turned: 1 for a notch away from the player, which scrolls towards the start.</summary>
    public float Turn { get; internal init; }

    /// <summary>True for an up or a drag end that no finger made: the widgets were switched off or the thing vanished.</summary>
    public bool IsCancelled { get; internal set; }
}

/// <summary>
/// Components say by these what they want to hear. An event goes to what was touched or to the nearest parent that listens, and
/// there to everybody who does; up and drag end go to whoever got the beginning, wherever the finger is.
/// </summary>
public interface IPointerDown
{
    void OnPointerDown(PointerEvent pointer);
}

public interface IPointerUp
{
    void OnPointerUp(PointerEvent pointer);
}

/// <summary>The finger was lifted where it came down, without a drag.</summary>
public interface IPointerClick
{
    void OnPointerClick(PointerEvent pointer);
}

/// <summary>The held finger has left what it pressed.</summary>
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
    void OnWheel(PointerEvent pointer);
}

/// <summary>Marks a component that hears of a second finger too.</summary>
public interface IEveryFinger;
