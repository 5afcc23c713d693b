using System.Text.Json;
using Orvane.Assets;
using Orvane.Assets.Databases;
using Orvane.Engine;
using Tessel;

namespace Orvane.Packing.Bundles;

/// <summary>
/// Writes one version of the asset server's files: the bundles, the database that maps assets to bundles, and the manifest of
/// bundle hashes and dependencies. Large bundles are split into parts.
/// </summary>
/// <param name="folder">The folder of all versions.</param>
internal sealed class BundleWriter(Library library, BundlePlan plan, string folder)
{
    private const int MaxUnsplitLength = 1 << 20;
    private const int PartLength = MaxUnsplitLength / 2;

    /// <param name="files">All packed files by their paths.</param>
    public void Write(IReadOnlyDictionary<string, byte[]> files)
    {
        var output = new Dictionary<string, byte[]>();
        var manifest = new List<object>();
        var bundles = new List<object>();
        foreach (var (name, data) in plan.Bundles.AsParallel().AsOrdered()
            .Select(bundle => (bundle, PackageFile.Pack(plan.Files[bundle].Select(path => KeyValuePair.Create(path, files[path]))))))
        {
            var parts = data.Length <= MaxUnsplitLength
                ? []
                : data.Chunk(PartLength).Select(part => (byte[])[.. Asset.DevidedBundleHeader, .. part]).ToArray();
            if (parts.Length == 0)
                output.Add(name, data);
            foreach (var (index, part) in parts.Index())
                output.Add($"{name}.{index}", part);
            manifest.Add(new { bundle = name, hash = BinaryUtil.GenerateCheckingSum(data), dependencies = plan.DependenciesOf(name) });
            bundles.Add(new { _bundle = name, loadingMode = ModeOf(name), _crcs = parts.Select(BinaryUtil.GenerateCheckingSum) });
        }

        var database =
            PackTable(Database.GetResourcePath(), new { kind = nameof(Database), _assets = Describe(), _assetBundles = bundles });
        output.Add(Database.GetBundle(), database);
        manifest.Add(
            new { bundle = Database.GetBundle(), hash = BinaryUtil.GenerateCheckingSum(database), dependencies = Array.Empty<string>() });
        output.Add(AssetBundleManifest.Bundle, PackTable(nameof(AssetBundleManifest), new { _bundles = manifest }));
        Save(output);
    }

    private static byte[] PackTable(string name, object table) =>
        PackageFile.Pack([new($"settings/{name}.json", JsonSerializer.SerializeToUtf8Bytes(table))]);

    private AssetBundleInfo.LoadingMode ModeOf(string bundle) =>
        (plan.IsPreload(bundle) ? AssetBundleInfo.LoadingMode.Preload : 0) | (plan.Onmemory.Contains(bundle)
            ? AssetBundleInfo.LoadingMode.Onmemory
            : 0);

    private IEnumerable<object> Describe()
    {
        var assets = AssetNames.All(library).ToArray();
        var names = assets.Select(asset => asset.Name).ToHashSet();
        foreach (var (name, kind, tag) in assets)
        {
            var stem = AssetNames.StemOf(name);
            var data = kind.IsAssignableTo(typeof(DataAsset)) ? library.Find(kind, stem) : null;
            var references = data is null
                ? []
                : Reference.AllIn(data).Where(reference => reference.IsDependency).Select(reference => reference.Target.GetAssetName());
            yield return new
            {
                name,
                type = (data?.GetType() ?? kind).FullName,
                tag,
                _bundle = plan.BundleOf(library.PathOf(kind, stem)),
                dependencies = references.Where(names.Contains).Distinct(),
            };
        }
    }

    /// <summary>Writes the files, and deletes obsolete files and other versions.</summary>
    private void Save(Dictionary<string, byte[]> files)
    {
        var config = library.Find<DataAsset>(Config.GetResourcePath()) as Config ?? new Config();
        var place = Path.Combine(folder, Config.GetVersionDir(config.Version), AssetBundleManifest.Bundle);
        foreach (var (name, data) in files)
            PackageFile.Write(Path.Combine(place, name), data);
        foreach (var file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories))
        {
            if (Path.GetDirectoryName(file) != place || !files.ContainsKey(Path.GetFileName(file)))
                File.Delete(file);
        }
    }
}
