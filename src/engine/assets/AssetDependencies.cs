namespace Orvane.Engine;

/// <summary>
/// Records which other assets each asset loads, by path without extension. The packer uses these dependencies to build bundles.
/// </summary>
public sealed class AssetDependencies
{
    private readonly Stack<string> _loading = new();
    private readonly Dictionary<string, List<string>> _dependencies = [];

    public IReadOnlyList<string> DependenciesOf(string path) => _dependencies.GetValueOrDefault(path) ?? [];

    /// <summary>Records everything loaded until the result is disposed as a dependency of this asset.</summary>
    internal Scope Track(string path)
    {
        if (_loading.TryPeek(out var dependent) && dependent != path)
        {
            if (!_dependencies.TryGetValue(dependent, out var needs))
                _dependencies[dependent] = needs = [];
            if (!needs.Contains(path))
                needs.Add(path);
        }
        _loading.Push(path);
        return new Scope(this);
    }

    internal readonly struct Scope(AssetDependencies? links) : IDisposable
    {
        public void Dispose() => links?._loading.Pop();
    }
}
