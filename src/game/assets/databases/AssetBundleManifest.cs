namespace Orvane.Assets.Databases;

/// <summary>What the asset server has in one version: its bundles, each with the hash of its bytes and all the bundles it needs.</summary>
public sealed class AssetBundleManifest : DataAsset
{
    /// <summary>The bundle that brings the manifest; also the folder that all bundles lie in.</summary>
    public const string Bundle = "android";

    private readonly Entry[] _bundles = [];

    [NotSaved]
    private Dictionary<string, Entry>? _entries;

    private Dictionary<string, Entry> Entries => _entries ??= _bundles.ToDictionary(entry => entry.bundle);

    public IEnumerable<string> Bundles => Entries.Keys;

    /// <summary>32 hexadecimal digits; empty for a bundle that the manifest does not know.</summary>
    public string HashOf(string bundle) => Entries.GetValueOrDefault(bundle)?.hash ?? "";

    public string[] DependenciesOf(string bundle) => Entries.GetValueOrDefault(bundle)?.dependencies ?? [];

    public sealed class Entry
    {
        public string bundle = "";
        public string hash = "";
        public string[] dependencies = [];
    }
}
