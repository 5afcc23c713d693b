/*
 * Supplies the voice volume and source limit to the shared SoundManager, and adds playback by name
 * from the game's library.
 */
namespace Orvane;

/// <summary>Plays voices.</summary>
public sealed class SoundCVManager : SoundManager<SoundCVManager>
{
    private const string localPath = "CV";

    /// <summary>
    /// Attach compares with "greater than", so an eleventh source is still added before idle ones
    /// are cleared.
    /// </summary>
    protected override int MaxAudioCount => 10;
    protected override float Volume => GameData.Instance.UserGameOption.VoiceVolume;

    /// <summary>Plays a voice that is built into the game.</summary>
    public static AudioSource? PlayOnLocal(string name, bool forced, bool loop, float delay)
    {
        if (Game.Current.Library.Find<AudioClip>($"{localPath}/{name}") is { } clip)
            return Play(clip, forced, loop, delay);
        Game.Current.Log.Error($"not found audio clip \"{name}\"");
        return null;
    }
}
