using Orvane.Assets;

namespace Orvane;

/// <summary>A line of the guide on the kill-count event screen.</summary>
public sealed class KillCountEventDrRezo
{
    /// <summary>The name of the voice clip.</summary>
    [RefersTo(typeof(CvForm))]
    public readonly string cv = "";
    public readonly string message = "";

    /// <summary>The line applies while the player's count is below this value.</summary>
    public readonly int killCount;

    /// <summary>The idle animation.</summary>
    public readonly string defaultAction = "";

    /// <summary>The animation played with the line.</summary>
    public readonly string executeAction = "";
}
