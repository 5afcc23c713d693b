namespace Orvane.Engine;

/// <summary>The frame rate that the game requests. The window honours it; tests and tours ignore it.</summary>
public sealed class FrameRate
{
    /// <summary>Frames per second.</summary>
    public int Target { get; set; } = 60;

    /// <summary>Whether vertical sync is on.</summary>
    public bool IsSynchronized { get; set; } = true;

    /// <summary>True while the game is idle and saves energy. The window may then drop below the target if it is unattended.</summary>
    public bool IsSaving { get; set; }
}
