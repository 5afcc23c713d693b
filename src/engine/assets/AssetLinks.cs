namespace Orvane.Engine;

/// <summary>
/// Records which other assets each asset loads, by path without extension. The packer uses these dependencies to build bundles.
/// </summary>
public sealed class AssetLinks
{
    private readonly Stack<string> _making = new();
    private readonly Dictionary<string, List<string>> _needs = [];

    public IReadOnlyList<string> NeedsOf(string path) => _needs.GetValueOrDefault(path) ?? [];

    /// <summary>Records everything loaded until the result is disposed as a dependency of this asset.</summary>
    internal Step Follow(string path)
    {
        if (_making.TryPeek(out var maker) && maker != path)
        {
            if (!_needs.TryGetValue(maker, out var needs))
                _needs[maker] = needs = [];
            if (!needs.Contains(path))
                needs.Add(path);
        }
        _making.Push(path);
        return new Step(this);
    }

    internal readonly struct Step(AssetLinks? links) : IDisposable
    {
        public void Dispose() => links?._making.Pop();
    }
}
