using System.Text.Json;
using Orvane.Assets;
using Orvane.Assets.Databases;
using Orvane.Engine;
using Orvane.Files;
using Tessel;

namespace Orvane.Packing.Bundles;

/// <summary>
/// Writes one version of the asset server's files: the bundles, the database that maps assets to bundles, and the manifest of
/// bundle hashes and dependencies. Large bundles are split into parts.
/// </summary>
/// <param name="folder">The folder of all versions.</param>
/// <param name="indexFile">Records what the last run wrote, so that unchanged bundles are not packed again.</param>
internal sealed class BundleWriter(Library library, BundlePlan plan, string folder, string indexFile)
{
    private static readonly int PartLength = Asset.MaxBundleByteSize - Asset.DevidedBundleHeader.Length;

    private readonly string _versionFolder = Path.Combine(
        folder,
        Config.GetVersionDir((library.Find<DataAsset>(Config.GetResourcePath()) as Config ?? new Config()).Version),
        AssetBundleManifest.Bundle);

    /// <param name="files">All packed files by their paths.</param>
    public void Write(IReadOnlyDictionary<string, byte[]> files)
    {
        var previous = File.Exists(indexFile) ? JsonSerializer.Deserialize<Bundle[]>(File.ReadAllBytes(indexFile))! : [];
        // An interrupted run must not leave an index that describes other files.
        Retry.WhileLocked(() => File.Delete(indexFile));
        var bundles = plan.Bundles.AsParallel().AsOrdered()
            .Select(name => Update(name, [.. plan.Files[name].Select(path => (path, files[path]))], previous))
            .ToArray();

        var infos = bundles.Select(bundle => new { _bundle = bundle.Name, loadingMode = ModeOf(bundle.Name), _crcs = bundle.PartHashes });
        var database =
            PackTable(Database.GetResourcePath(), new { kind = nameof(Database), _assets = Describe(), _assetBundles = infos });
        var manifest = bundles
            .Select(bundle => new { bundle = bundle.Name, hash = bundle.Hash, dependencies = plan.DependenciesOf(bundle.Name) })
            .Append(new
            {
                bundle = Database.GetBundle(),
                hash = BinaryUtil.GenerateCheckingSum(database),
                dependencies = Enumerable.Empty<string>(),
            });
        PackageFile.Write(PathOf(Database.GetBundle()), database);
        PackageFile.Write(PathOf(AssetBundleManifest.Bundle), PackTable(nameof(AssetBundleManifest), new { _bundles = manifest }));

        DeleteAllExcept([.. bundles.SelectMany(FilesOf), PathOf(Database.GetBundle()), PathOf(AssetBundleManifest.Bundle)]);
        PackageFile.Write(indexFile, JsonSerializer.SerializeToUtf8Bytes(bundles));
    }

    private static byte[] PackTable(string name, object table) =>
        PackageFile.Pack([($"settings/{name}.json", JsonSerializer.SerializeToUtf8Bytes(table))]);

    private Bundle Update(string name, (string Path, byte[] Data)[] files, Bundle[] previous)
    {
        var fingerprint = PackageFile.Fingerprint(files);
        if (Array.Find(previous, old => old.Name == name && old.Fingerprint == fingerprint) is { } same && FilesOf(same).All(File.Exists))
            return same;

        var data = PackageFile.Pack(files);
        var parts = data.Length <= Asset.MaxBundleByteSize
            ? []
            : data.Chunk(PartLength).Select(part => (byte[])[.. Asset.DevidedBundleHeader, .. part]).ToArray();
        var bundle = new Bundle(name, fingerprint, BinaryUtil.GenerateCheckingSum(data), [.. parts.Select(BinaryUtil.GenerateCheckingSum)]);
        foreach (var (file, bytes) in FilesOf(bundle).Zip(parts.Length == 0 ? [data] : parts))
            PackageFile.Write(file, bytes);
        return bundle;
    }

    private string PathOf(string file) => Path.Combine(_versionFolder, file);

    private IEnumerable<string> FilesOf(Bundle bundle) =>
        bundle.PartHashes.Length == 0 ? [PathOf(bundle.Name)] : bundle.PartHashes.Select((_, index) => PathOf($"{bundle.Name}.{index}"));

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

    /// <summary>Deletes obsolete bundles and other versions.</summary>
    private void DeleteAllExcept(HashSet<string> files)
    {
        foreach (var file in Directory.GetFiles(folder, "*", SearchOption.AllDirectories).Where(file => !files.Contains(file)))
            Retry.WhileLocked(() => File.Delete(file));
    }

    private sealed record Bundle(string Name, string Fingerprint, string Hash, string[] PartHashes);
}
