using System.Reflection;

namespace Orvane.Packing;

/// <summary>
/// Converts one kind of source file into package files. Subclasses are discovered by reflection and need a parameterless
/// constructor. Results are cached until the sources or the processing code change.
/// </summary>
public abstract class ContentProcessor
{
    public abstract bool Accepts(Source source);

    /// <summary>The assembly whose changes invalidate the cached results.</summary>
    public virtual Assembly Implementation => GetType().Assembly;

    /// <summary>Other sources that the result depends on. A change to any of them invalidates it.</summary>
    public virtual IEnumerable<Source> Dependencies(Source source, IReadOnlyDictionary<string, Source> all) => [];

    /// <summary>Produces the package files, with their paths in the package. May be called from several threads at once.</summary>
    public abstract IEnumerable<(string Path, byte[] Data)> Process(Source source, IReadOnlyDictionary<string, Source> all);
}
