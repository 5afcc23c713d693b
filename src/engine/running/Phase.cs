namespace Orvane.Engine;

/// <summary>The points in a frame at which callbacks can be registered, in the order in which they run.</summary>
public enum Phase
{
    Input,
    /// <summary>Responses, finished loads and room events are delivered.</summary>
    Arrivals,
    /// <summary>After the widgets have received their pointer and key events.</summary>
    Events,
    /// <summary>Once per physics step: after the step callbacks, before the coroutines that wait for the step.</summary>
    Step,
    Frame,
    Tweens,
    Animations,
    Late,
    Layout,
}
