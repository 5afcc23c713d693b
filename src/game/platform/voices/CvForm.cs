/*
 * Describes one voice, which SoundTable indexes by name and scene and SoundCVHelper plays. A
 * record with an empty name or asset name is not enabled, so the table leaves it out.
 */
using Orvane.Assets;

namespace Orvane;

/// <summary>A voice clip.</summary>
public sealed class CvForm : Form, ISoundForm
{
    private readonly string _name = "";
    private readonly AudioClipContainer _audio = new();
    private readonly string _motion = "";
    private readonly string[] scenes = [];

    public string Name => _name;
    public AudioClipContainer Audio => _audio;
    public IReadOnlyList<string> Scenes => scenes;

    /// <summary>The motion that the speaker plays with the clip.</summary>
    public string Motion => _motion;
}

public sealed class CvContainer : Container<CvForm>;

public sealed class CvContainers : Containers<CvContainer, CvForm>;
