/*
 * Describes one sound effect, which SoundTable indexes by name and scene for SoundFXHelper.
 * Without a name or an asset name it stays out of the table.
 */
using Orvane.Assets;

namespace Orvane;

/// <summary>A sound effect.</summary>
public sealed class FxForm : Form, ISoundForm
{
    private readonly string _name = "";
    private readonly AudioClipContainer _audio = new();
    private readonly string[] scenes = [];

    public string Name => _name;
    public AudioClipContainer Audio => _audio;
    public IReadOnlyList<string> Scenes => scenes;
}

public sealed class FxContainer : Container<FxForm>;

public sealed class FxContainers : Containers<FxContainer, FxForm>;
