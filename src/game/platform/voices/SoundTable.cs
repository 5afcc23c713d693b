using Orvane.Assets;

namespace Orvane;

/// <summary>The records of one family of sounds, by their names and by the screens that play them. Of two with one name the later holds.</summary>
internal sealed class SoundTable<F>
    where F : Form, ISoundForm
{
    private readonly Dictionary<string, F> _hash = [];
    private readonly ILookup<string, F> _scenes;

    public SoundTable()
    {
        foreach (var record in Asset.LoadAll<F>().Where(record => record.IsEnabled))
            _hash[record.Name] = record;
        _scenes = _hash.Values
            .SelectMany(record => record.Scenes, (record, scene) => (record, scene))
            .ToLookup(entry => entry.scene, entry => entry.record);
    }

    public F? Find(string name) => _hash.GetValueOrDefault(name);

    public void AddAssetToRequest(string scene)
    {
        foreach (var record in _scenes[scene])
            Asset.AddToRequest(record.Audio.GetAssetName(), Asset.DependencyMode.None);
    }
}
