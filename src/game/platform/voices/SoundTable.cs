using Orvane.Assets;

namespace Orvane;

/// <summary>Indexes the sound records of one type by name and by screen. If two share a name, the later one wins.</summary>
/// <param name="unknown">Prefix of the warning logged for an unknown name.</param>
internal sealed class SoundTable<F>(string unknown)
    where F : Form, ISoundForm
{
    private readonly Dictionary<string, F> _hash = Asset.LoadAll<F>().Where(record => record.IsEnabled)
        .GroupBy(record => record.Name).ToDictionary(records => records.Key, records => records.Last());
    private ILookup<string, F>? _scenes;

    public F? Find(string name) => _hash.GetValueOrDefault(name);

    public F? FindOrWarn(string name)
    {
        var record = Find(name);
        if (record is null)
            Game.Current.Log.Warning(unknown + name);
        return record;
    }

    /// <summary>The record's clip, or null if it cannot be played.</summary>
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
        _scenes ??= _hash.Values.SelectMany(record => record.Scenes, (record, scene) => (record, scene))
            .ToLookup(entry => entry.scene, entry => entry.record);
        foreach (var record in _scenes[scene])
            Asset.AddToRequest(record.Audio.GetAssetName(), Asset.DependencyMode.None);
    }
}
