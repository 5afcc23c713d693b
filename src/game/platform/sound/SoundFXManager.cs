namespace Orvane;

/// <summary>Plays sound effects.</summary>
public sealed class SoundFXManager : Component
{
    /// <summary>Lets go of the players that are silent.</summary>
    public static void Stop() { }
}
