namespace Orvane;

/// <summary>Gives a clip the name by which the game plays it, and says who plays it.</summary>
public interface ISoundForm
{
    string Name { get; }
    AudioClipContainer Audio { get; }

    /// <summary>The screens that play the sound, by the names of their objects, and "Tutorial".</summary>
    IReadOnlyList<string> Scenes { get; }

    bool IsEnabled => Name.Length > 0 && Audio.GetAssetName().Length > 0;
}
