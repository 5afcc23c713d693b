using System.Reflection;

namespace Orvane.Packing;

/// <summary>
/// How one kind of source is made into files of a package. Every class that derives from it is found by itself; it needs a
/// constructor without parameters. Its results are kept as long as the sources and the maker do not change.
/// </summary>
public abstract class Craft
{
    public abstract bool Takes(Source source);

    /// <summary>The assembly that does the work. Slow work that seldom changes has one of its own.</summary>
    public virtual Assembly Maker => GetType().Assembly;

    /// <summary>Other sources that the result depends on; a change of theirs makes it anew.</summary>
    public virtual IEnumerable<Source> Needs(Source source, IReadOnlyDictionary<string, Source> all) => [];

    /// <summary>Makes the packed files, by their paths in the package. It may run beside others of its kind.</summary>
    public abstract IEnumerable<(string Path, byte[] Data)> Make(Source source, IReadOnlyDictionary<string, Source> all);
}
