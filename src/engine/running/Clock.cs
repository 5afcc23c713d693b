namespace Orvane.Engine;

/// <summary>Every wait, delayed call, tween and animation names the clock it follows.</summary>
public enum Clock
{
    /// <summary>Follows the time scale; stands still in a paused battle.</summary>
    Game,
    /// <summary>What a watch on the table shows: popups, overlays, time-outs.</summary>
    Real,
    /// <summary>Moves on with each physics step.</summary>
    Step,
}
