/*
 * Supplies the effects' volume setting and source limit to the shared SoundManager.
 */
namespace Orvane;

/// <summary>Plays sound effects.</summary>
public sealed class SoundFXManager : SoundManager<SoundFXManager>
{
    protected override int MaxAudioCount => 20;
    protected override float Volume => GameData.Instance.UserGameOption.SoundVolume;
}
