using System.Collections.Concurrent;
using Orvane.Apps;
using Orvane.Assets;
using Orvane.Engine;
using Orvane.Packing.Bundles;
using Orvane.Packing.Checks;

namespace Orvane.Packing;

/// <summary>Processes all sources, checks that content and code agree, and writes the packages.</summary>
public sealed class Packer(string folder, BuildCache cache)
{
    /// <summary>All content, for the server and for games that download nothing.</summary>
    private const string FullPackage = "builtin.zip";

    /// <summary>The content that ships with a game that downloads the rest.</summary>
    private const string StartupPackage = "first.zip";

    private readonly ContentProcessor[] _processors = [.. typeof(Packer).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(ContentProcessor)) && !type.IsAbstract)
        .Select(type => (ContentProcessor)Activator.CreateInstance(type)!)];

    private readonly string _packages = Path.Combine(folder, "packages");

    public IReadOnlyCollection<ContentException> Pack(IReadOnlyCollection<Source> sources)
    {
        var all = sources.ToDictionary(source => source.Path);
        var faults = new ConcurrentBag<ContentException>(FileNameCheck.Run(sources));
        var entries = new ConcurrentDictionary<string, (byte[] Data, Source Source)>();

        void Add(Source source)
        {
            foreach (var processor in _processors.Where(processor => processor.Accepts(source)))
            {
                try
                {
                    foreach (var (path, data) in Process(processor, source, all))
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
        }

        // A song takes up to 200 MB while it is played, so only four are played at a time.
        var isSong = sources.ToLookup(source => source.Extension == ".song");
        Parallel.Invoke(
            () => Parallel.ForEach(isSong[true], new ParallelOptions { MaxDegreeOfParallelism = 4 }, Add),
            () => Parallel.ForEach(isSong[false], Add));
        // Every sound reads the shared recipes and reports their faults.
        if (!faults.IsEmpty)
            return [.. faults.DistinctBy(fault => fault.Message)];

        // The checks name packed files, whose paths can differ from those of their sources.
        IReadOnlyCollection<ContentException> errors;
        try
        {
            errors = Publish(entries.ToDictionary(entry => entry.Key, entry => entry.Value.Data), path => entries[path].Source);
        }
        catch (ContentException fault)
        {
            // The checks load some assets, such as rigs, only while they follow records.
            errors = [fault];
        }
        return [.. errors.Select(fault =>
            entries.TryGetValue(fault.File, out var entry) ? entry.Source.Fault(fault.Reason, fault.Line, fault.Column) : fault)];
    }

    private IEnumerable<(string Path, byte[] Data)> Process(ContentProcessor processor, Source source, Dictionary<string, Source> all)
    {
        if (processor.CacheVersion is not { } version)
            return processor.Process(source, all);
        var inputs = processor.Dependencies(source, all).Prepend(source).Select(input => (input.Path, input.Read()));
        return cache.GetOrAdd(version, inputs, () => processor.Process(source, all));
    }

    /// <summary>
    /// Validates the content. If there are no errors, writes it both as one package and as the bundles that players download.
    /// </summary>
    private IReadOnlyCollection<ContentException> Publish(Dictionary<string, byte[]> files, Func<string, Source> sourceOf)
    {
        using var package = new Package(files);
        using var game =
            new Game(new Library(new TypeRegistry([.. GameFactory.Assemblies]), package) { Dependencies = new AssetDependencies() });
        using var _ = game.Enter();
        var faults = ContentCheck.Run(game.Library, sourceOf);
        if (faults.Count > 0)
            return faults;

        foreach (var name in game.Library.NamesOf<Form>())
            RecordList.AddChecksum(files, $"records/{name}.json", Checksum.Of(game.Library.Load<Form>(name)));
        var plan = new BundlePlan(game.Library, files.Keys);
        PackageFile.Update(Path.Combine(_packages, FullPackage), files.Select(file => (file.Key, file.Value)));
        PackageFile.Update(Path.Combine(_packages, StartupPackage), plan.Files[""].Select(path => (path, files[path])));
        new BundleWriter(game.Library, plan, Path.Combine(folder, "assets"), Path.Combine(folder, "bundles.json")).Write(files);
        return [];
    }
}
