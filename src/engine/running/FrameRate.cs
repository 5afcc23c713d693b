namespace Orvane.Engine;

/// <summary>How often the game would like to be stepped and shown. A host with a window keeps to it; a stepped game need not.</summary>
public sealed class FrameRate
{
    /// <summary>Frames a second.</summary>
    public int Target { get; set; } = 60;

    /// <summary>Whether a frame waits for the display.</summary>
    public bool IsSynchronized { get; set; } = true;
}
