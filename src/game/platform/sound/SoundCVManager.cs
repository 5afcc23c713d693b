namespace Orvane;

/// <summary>Plays voices.</summary>
public sealed class SoundCVManager : Component
{
    /// <inheritdoc cref="SoundFXManager.Stop"/>
    public static void Stop() { }
}
