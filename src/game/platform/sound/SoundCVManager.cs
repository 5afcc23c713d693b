/*
 * Accepts requests to play or stop a voice and returns without doing anything.
 */
namespace Orvane;

/// <summary>Plays voices.</summary>
public sealed class SoundCVManager : Component
{
    public static void PlayOnLocal(string name, bool forced, bool loop, float delay) { }

    /// <inheritdoc cref="SoundFXManager.Stop"/>
    public static void Stop() { }
}
