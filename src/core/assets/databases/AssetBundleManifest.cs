namespace Orvane.Assets.Databases;

/// <summary>The bundles of one asset version, each with its content hash and all its dependencies.</summary>
public sealed class AssetBundleManifest : DataAsset
{
    /// <summary>The name of the manifest's bundle, and of the folder that contains all bundles.</summary>
    public const string Bundle = "android";

    private readonly Entry[] _bundles = [];

    [NotSaved]
    private Dictionary<string, Entry>? _entries;

    private Dictionary<string, Entry> Entries => _entries ??= _bundles.ToDictionary(entry => entry.bundle);

    public IEnumerable<string> Bundles => Entries.Keys;

    /// <summary>32 hexadecimal digits, or empty for an unknown bundle.</summary>
    public string HashOf(string bundle) => Entries.GetValueOrDefault(bundle)?.hash ?? "";

    public string[] DependenciesOf(string bundle) => Entries.GetValueOrDefault(bundle)?.dependencies ?? [];

    public bool HasSameBundles(AssetBundleManifest other) =>
        Entries.Count == other.Entries.Count && Entries.Values.All(entry => entry.hash == other.HashOf(entry.bundle));

    public sealed class Entry
    {
        public string bundle = "";
        public string hash = "";
        public string[] dependencies = [];
    }
}
