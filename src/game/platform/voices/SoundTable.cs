using Orvane.Assets;

namespace Orvane;

/// <summary>The records of one family of sounds, by their names and by the screens that play them. Of two with one name the later holds.</summary>
/// <param name="unknown">The warning about a name that no record has; the name follows it.</param>
internal sealed class SoundTable<F>(string unknown)
    where F : Form, ISoundForm
{
    private readonly Dictionary<string, F> _hash = Asset.LoadAll<F>().Where(record => record.IsEnabled)
        .GroupBy(record => record.Name).ToDictionary(records => records.Key, records => records.Last());
    private ILookup<string, F>? _scenes;

    public F? Find(string name) => _hash.GetValueOrDefault(name);

    public bool IsValid(string name)
    {
        if (_hash.ContainsKey(name))
            return true;
        Game.Current.Log.Warning(unknown + name);
        return false;
    }

    /// <summary>The clip of a record that can be played.</summary>
    public static AudioClip? ClipOf(F record)
    {
        if (record.Audio.Asset is not { } clip)
        {
            Game.Current.Log.Error($"AudioClip is null. {record.Name}");
            return null;
        }
        return record.IsEnabled ? clip : null;
    }

    public void AddAssetToRequest(string scene)
    {
        _scenes ??= _hash.Values.SelectMany(record => record.Scenes, (record, scene) => (record, scene)).ToLookup(entry => entry.scene, entry => entry.record);
        foreach (var record in _scenes[scene])
            Asset.AddToRequest(record.Audio.GetAssetName(), Asset.DependencyMode.None);
    }
}
