namespace Orvane.Engine;

/// <summary>
/// What each asset asked its library for while it was made, by their paths without endings: it can't do without that. Who packs content
/// learns from it what belongs together.
/// </summary>
public sealed class AssetLinks
{
    private readonly Stack<string> _making = new();
    private readonly Dictionary<string, List<string>> _needs = [];

    public IReadOnlyList<string> NeedsOf(string path) => _needs.GetValueOrDefault(path) ?? [];

    /// <summary>Whatever is asked for until the result is disposed belongs to this asset.</summary>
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
