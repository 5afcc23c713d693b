namespace Orvane.Engine;

/// <summary>Every wait, delayed call, tween and animation names the clock it follows.</summary>
public enum Clock
{
    /// <summary>Scaled time, which stops in a paused battle.</summary>
    Game,
    /// <summary>Unscaled time, for popups, overlays and time-outs.</summary>
    Real,
    /// <summary>Advances with each physics step.</summary>
    Step,
}
