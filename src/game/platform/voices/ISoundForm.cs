namespace Orvane;

/// <summary>A record that names an audio clip and lists the screens that use it.</summary>
public interface ISoundForm
{
    string Name { get; }
    AudioClipContainer Audio { get; }

    /// <summary>Object names of the screens that play the sound, or "Tutorial".</summary>
    IReadOnlyList<string> Scenes { get; }

    bool IsEnabled => Name.Length > 0 && Audio.GetAssetName().Length > 0;
}
