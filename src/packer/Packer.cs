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
    private const string FullPackage = "builtin.zip";

    /// <summary>The content that ships with a game that downloads the rest.</summary>
    private const string StartupPackage = "first.zip";

    private readonly ContentProcessor[] _processors = [.. typeof(Packer).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(ContentProcessor)) && !type.IsAbstract)
        .Select(type => (ContentProcessor)Activator.CreateInstance(type)!)];

    private readonly string _cache = Path.Combine(folder, "made");
    private readonly string _packages = Path.Combine(folder, "packages");

    public IReadOnlyCollection<ContentException> Pack(IReadOnlyCollection<Source> sources)
    {
        Directory.CreateDirectory(_cache);
        Directory.CreateDirectory(_packages);
        var all = sources.ToDictionary(source => source.Path);
        var faults = new ConcurrentBag<ContentException>();
        var kept = new ConcurrentBag<string>();
        var entries = new ConcurrentDictionary<string, (byte[] Data, Source Source)>();

        Parallel.ForEach(sources, source =>
        {
            foreach (var processor in _processors.Where(processor => processor.Accepts(source)))
            {
                try
                {
                    var key = KeyOf(processor, source, all);
                    kept.Add(key);
                    foreach (var (path, data) in ReadCache(key) ?? WriteCache(key, [.. processor.Process(source, all)]))
                    {
                        if (!entries.TryAdd(path, (data, source)))
                            faults.Add(source.Fault($"\"{path}\" is also produced by {entries[path].Source.Path}."));
                    }
                }
                catch (ContentException fault)
                {
                    faults.Add(fault);
                }
                catch (Exception error)
                {
                    faults.Add(source.Fault(error.Message));
                }
            }
        });
        foreach (var file in Directory.EnumerateFiles(_cache).Where(file => !kept.Contains(Path.GetFileName(file))))
            File.Delete(file);
        if (!faults.IsEmpty)
            return faults;

        return Publish(entries.ToDictionary(entry => entry.Key, entry => entry.Value.Data), path => entries[path].Source);
    }

    /// <summary>
    /// Validates the content. If there are no errors, writes it both as one package and as the bundles that players download.
    /// </summary>
    private IReadOnlyCollection<ContentException> Publish(Dictionary<string, byte[]> files, Func<string, Source> sourceOf)
    {
        using var package = new Package(files);
        using var game =
            new Game(new Library(new TypeRegistry(Assembly.Load("Orvane.Game")), package) { Dependencies = new AssetDependencies() });
        using var _ = game.Enter();
        var faults = ContentCheck.Run(game.Library, sourceOf);
        if (faults.Count > 0)
            return faults;

        foreach (var name in game.Library.NamesOf<Form>())
            RecordList.AddChecksum(files, $"records/{name}.json", Checksum.Of(game.Library.Load<Form>(name)));
        var plan = new BundlePlan(game.Library, files.Keys);
        PackageFile.Write(Path.Combine(_packages, FullPackage), PackageFile.Pack(files));
        PackageFile.Write(
            Path.Combine(_packages, StartupPackage),
            PackageFile.Pack(plan.Files[""].Select(path => KeyValuePair.Create(path, files[path]))));
        new BundleWriter(game.Library, plan, Path.Combine(folder, "assets")).Write(files);
        return [];
    }

    /// <summary>The cache key: a hash of the processor, the source and its dependencies.</summary>
    private static string KeyOf(ContentProcessor processor, Source source, IReadOnlyDictionary<string, Source> all)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        hash.AppendData(processor.Implementation.ManifestModule.ModuleVersionId.ToByteArray());
        hash.AppendData(Encoding.UTF8.GetBytes(processor.GetType().Name));
        foreach (var part in processor.Dependencies(source, all).Prepend(source))
        {
            hash.AppendData(Encoding.UTF8.GetBytes(part.Path));
            hash.AppendData(SHA256.HashData(part.Read()));
        }
        return Convert.ToHexStringLower(hash.GetHashAndReset());
    }

    private List<(string, byte[])>? ReadCache(string key)
    {
        var file = Path.Combine(_cache, key);
        if (!File.Exists(file))
            return null;
        var files = new List<(string, byte[])>();
        using var reader = new BinaryReader(File.OpenRead(file));
        for (var count = reader.ReadInt32(); count > 0; count--)
            files.Add((reader.ReadString(), reader.ReadBytes(reader.ReadInt32())));
        return files;
    }

    private List<(string Path, byte[] Data)> WriteCache(string key, List<(string Path, byte[] Data)> files)
    {
        var file = Path.Combine(_cache, key);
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
