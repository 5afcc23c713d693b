using System.Text;

namespace Orvane.Engine;

/// <summary>
/// All assets that a running game can load, by type and name. Packages are added and removed at run time; removing one destroys
/// the assets loaded from it.
/// </summary>
public sealed class Library : IDisposable
{
    private readonly List<Package> _packages = [];
    private readonly Dictionary<(Type, string), (object Asset, Package Package)> _loaded = [];
    private readonly Dictionary<Type, AssetLoader> _loaders;
    private readonly Dictionary<Type, string[]> _names = [];

    public Library(TypeRegistry types, params ReadOnlySpan<Package> packages)
    {
        TypeRegistry = types;
        _loaders = types.Loaders.ToDictionary(loader => loader.Type);
        foreach (var package in packages)
            Add(package);
    }

    public TypeRegistry TypeRegistry { get; }

    /// <summary>If set, records the dependencies between loaded assets.</summary>
    public AssetDependencies? Dependencies { get; init; }

    public void Add(Package package)
    {
        _packages.Add(package);
        _names.Clear();
    }

    /// <summary>Removes a package and destroys its assets, even those still referenced. Does not dispose the package.</summary>
    public void Remove(Package package)
    {
        _packages.Remove(package);
        _names.Clear();
        foreach (var (key, (asset, from)) in _loaded.ToArray())
        {
            if (from != package)
                continue;
            _loaded.Remove(key);
            (asset as IDisposable)?.Dispose();
        }
    }

    /// <summary>The assets of a type that are in memory.</summary>
    public IEnumerable<T> Loaded<T>() => _loaded.Values.Select(entry => entry.Asset).OfType<T>();

    /// <summary>The path of an asset's files without extension: "pictures/button".</summary>
    public string PathOf(Type type, string name) => _loaders[type].PathOf(name);

    /// <summary>The package that an asset of this name comes from.</summary>
    public Package? PackageOf(Type type, string name) =>
        _loaders.TryGetValue(type, out var loader) ? FindPackage(loader.PathOf(name) + loader.Extension) : null;

    /// <summary>Whether there is a loader for this type.</summary>
    public bool HasLoader(Type type) => _loaders.ContainsKey(type);

    public bool Has(Type type, string name) => PackageOf(type, name) is not null;

    /// <summary>The asset with this name, loaded on first use, or null if no package has it.</summary>
    public T? Find<T>(string name)
        where T : class => (T?)Find(typeof(T), name);

    public object? Find(Type type, string name)
    {
        using var _ = Track(type, name);
        if (_loaded.TryGetValue((type, name), out var known))
            return known.Asset;
        if (!_loaders.TryGetValue(type, out var loader))
            throw new ArgumentException($"There is no loader for {type.Name}.", nameof(type));

        var path = loader.PathOf(name);
        if (FindPackage(path + loader.Extension) is not { } package)
            return null;
        object asset;
        try
        {
            asset = loader.Load(this, name, ending => package.Read(path + ending));
        }
        catch (Exception error) when (error is not ContentException)
        {
            throw new ContentException(path + loader.Extension, 1, 1, $"The file can't be read: {error.Message}");
        }
        _loaded[(type, name)] = (asset, package);
        return asset;
    }

    /// <summary>The asset with this name. Throws <see cref="ContentException"/> if it is missing.</summary>
    public T Load<T>(string name)
        where T : class =>
        Find<T>(name)
            ?? throw new ContentException(_loaders[typeof(T)].PathOf(name) + _loaders[typeof(T)].Extension, 1, 1, "There is no such file.");

    /// <summary>The names of all assets of a type, sorted.</summary>
    public IReadOnlyList<string> NamesOf<T>()
        where T : class => NamesOf(typeof(T));

    /// <inheritdoc cref="NamesOf{T}"/>
    public IReadOnlyList<string> NamesOf(Type type)
    {
        if (_names.TryGetValue(type, out var names))
            return names;
        var loader = _loaders[type];
        var start = loader.PathOf("");
        return _names[type] =
        [
            .. _packages.SelectMany(package => package.Paths)
                .Where(path => path.StartsWith(start, StringComparison.Ordinal)
                    && path.EndsWith(loader.Extension, StringComparison.Ordinal))
                .Select(path => path[start.Length..^loader.Extension.Length])
                .Distinct().Order(StringComparer.Ordinal),
        ];
    }

    public byte[]? Read(string path) => FindPackage(path)?.Read(path);

    public string? ReadText(string path) => Read(path) is { } data ? Encoding.UTF8.GetString(data) : null;

    public void Dispose()
    {
        foreach (var package in _packages.ToArray())
            Remove(package);
    }

    internal AssetDependencies.Scope Track(Type type, string name) =>
        Dependencies is not null && HasLoader(type) ? Dependencies.Track(PathOf(type, name)) : default;

    /// <summary>The most recently added package takes precedence.</summary>
    private Package? FindPackage(string path) => _packages.FindLast(package => package.Has(path));
}
