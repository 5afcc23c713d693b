namespace Orvane.Engine;

/// <summary>The places in a frame where a part of the engine or the game can hang itself in, in their order.</summary>
public enum Phase
{
    Input,
    /// <summary>Replies, finished loads and the events of rooms come in.</summary>
    Arrivals,
    /// <summary>After the widgets got their pointer and key events.</summary>
    Events,
    /// <summary>Once for every physics step: after the step callbacks, before the routines that wait for the step.</summary>
    Step,
    Frame,
    Tweens,
    Animations,
    Late,
    Layout,
}
