using System.Collections.Concurrent;
using System.Reflection;
using System.Security.Cryptography;
using System.Text;
using Orvane.Assets;
using Orvane.Engine;
using Orvane.Packing.Bundles;

namespace Orvane.Packing;

/// <summary>Processes all sources, checks that content and code agree, and writes the packages.</summary>
public sealed class Packer(string folder)
{
    /// <summary>All content, for the server and for games that download nothing.</summary>
    private const string Everything = "builtin.zip";

    /// <summary>The content that ships with a game that downloads the rest.</summary>
    private const string FirstNeeds = "first.zip";

    private readonly Craft[] _crafts = [.. typeof(Packer).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(Craft)) && !type.IsAbstract)
        .Select(type => (Craft)Activator.CreateInstance(type)!)];

    private readonly string _made = Path.Combine(folder, "made");
    private readonly string _packages = Path.Combine(folder, "packages");

    public IReadOnlyCollection<ContentFault> Pack(IReadOnlyCollection<Source> sources)
    {
        Directory.CreateDirectory(_made);
        Directory.CreateDirectory(_packages);
        var all = sources.ToDictionary(source => source.Path);
        var faults = new ConcurrentBag<ContentFault>();
        var kept = new ConcurrentBag<string>();
        var entries = new ConcurrentDictionary<string, (byte[] Data, Source Source)>();

        Parallel.ForEach(sources, source =>
        {
            foreach (var craft in _crafts.Where(craft => craft.Takes(source)))
            {
                try
                {
                    var key = KeyOf(craft, source, all);
                    kept.Add(key);
                    foreach (var (path, data) in Recall(key) ?? Store(key, [.. craft.Make(source, all)]))
                    {
                        if (!entries.TryAdd(path, (data, source)))
                            faults.Add(source.Fault($"\"{path}\" is also produced by {entries[path].Source.Path}."));
                    }
                }
                catch (ContentFault fault)
                {
                    faults.Add(fault);
                }
                catch (Exception error)
                {
                    faults.Add(source.Fault(error.Message));
                }
            }
        });
        foreach (var file in Directory.EnumerateFiles(_made).Where(file => !kept.Contains(Path.GetFileName(file))))
            File.Delete(file);
        if (!faults.IsEmpty)
            return faults;

        return Publish(entries.ToDictionary(entry => entry.Key, entry => entry.Value.Data), path => entries[path].Source);
    }

    /// <summary>
    /// Validates the content. If there are no errors, writes it both as one package and as the bundles that players download.
    /// </summary>
    private IReadOnlyCollection<ContentFault> Publish(Dictionary<string, byte[]> files, Func<string, Source> sourceOf)
    {
        using var package = new Package(files);
        using var game = new Game(new Library(new Code(Assembly.Load("Orvane.game")), package) { Links = new AssetLinks() });
        using var _ = game.Enter();
        var faults = ContentCheck.Run(game.Library, sourceOf);
        if (faults.Count > 0)
            return faults;

        foreach (var name in game.Library.NamesOf<Form>())
            RecordList.Sign(files, $"records/{name}.json", Checksum.Of(game.Library.Load<Form>(name)));
        var plan = new BundlePlan(game.Library, files.Keys);
        PackageFile.Write(Path.Combine(_packages, Everything), PackageFile.Pack(files));
        PackageFile.Write(Path.Combine(_packages, FirstNeeds), PackageFile.Pack(plan.Files[""].Select(path => KeyValuePair.Create(path, files[path]))));
        new BundleWriter(game.Library, plan, Path.Combine(folder, "assets")).Write(files);
        return [];
    }

    /// <summary>The cache key: a hash of the processor, the source and its dependencies.</summary>
    private static string KeyOf(Craft craft, Source source, IReadOnlyDictionary<string, Source> all)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        hash.AppendData(craft.Maker.ManifestModule.ModuleVersionId.ToByteArray());
        hash.AppendData(Encoding.UTF8.GetBytes(craft.GetType().Name));
        foreach (var part in craft.Needs(source, all).Prepend(source))
        {
            hash.AppendData(Encoding.UTF8.GetBytes(part.Path));
            hash.AppendData(SHA256.HashData(part.Read()));
        }
        return Convert.ToHexStringLower(hash.GetHashAndReset());
    }

    private List<(string, byte[])>? Recall(string key)
    {
        var file = Path.Combine(_made, key);
        if (!File.Exists(file))
            return null;
        var files = new List<(string, byte[])>();
        using var reader = new BinaryReader(File.OpenRead(file));
        for (var count = reader.ReadInt32(); count > 0; count--)
            files.Add((reader.ReadString(), reader.ReadBytes(reader.ReadInt32())));
        return files;
    }

    private List<(string Path, byte[] Data)> Store(string key, List<(string Path, byte[] Data)> files)
    {
        var file = Path.Combine(_made, key);
        var unfinished = file + ".new";
        using (var writer = new BinaryWriter(File.Create(unfinished)))
        {
            writer.Write(files.Count);
            foreach (var (path, data) in files)
            {
                writer.Write(path);
                writer.Write(data.Length);
                writer.Write(data);
            }
        }
        File.Move(unfinished, file, overwrite: true);
        return files;
    }
}
