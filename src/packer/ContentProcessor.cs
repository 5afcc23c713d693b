namespace Orvane.Packing;

/// <summary>
/// Converts one kind of source file into package files. Subclasses are discovered by reflection and need a parameterless
/// constructor.
/// </summary>
public abstract class ContentProcessor
{
    public abstract bool Accepts(Source source);

    /// <summary>
    /// For slow processors, a <see cref="CodeVersion"/>: results are cached until it or the sources change. Null runs the processor in
    /// every build.
    /// </summary>
    public virtual string? CacheVersion => null;

    /// <summary>Other sources that the result depends on. A change to any of them invalidates it.</summary>
    public virtual IEnumerable<Source> Dependencies(Source source, IReadOnlyDictionary<string, Source> all) => [];

    /// <summary>Produces the package files, with their paths in the package. May be called from several threads at once.</summary>
    public abstract IEnumerable<(string Path, byte[] Data)> Process(Source source, IReadOnlyDictionary<string, Source> all);
}
