namespace Orvane.Assets;

/// <summary>
/// Who holds which bundle. Bundles are let go of in batches, so that a player who goes back and forth between a few screens does not
/// load them each time.
/// </summary>
internal sealed class BundleReferences
{
    private const int UnloadingReferenceCount = 8;

    /// <summary>These hold so much that it goes as soon as they do.</summary>
    private static readonly string[] CachelessReferenceIds = [nameof(TitleController)];

    private readonly Dictionary<string, HashSet<string>> _holders = [];
    private readonly HashSet<string> _released = [];

    public void Add(string referenceId, string bundle)
    {
        if (!_holders.TryGetValue(bundle, out var holders))
            _holders[bundle] = holders = [];
        holders.Add(referenceId);
    }

    /// <summary>Lets go of everything that the reference holds.</summary>
    /// <returns>The bundles that nobody holds any more, when it is time to unload them.</returns>
    public IReadOnlyList<string> Release(string referenceId, bool forced)
    {
        foreach (var holders in _holders.Values)
            holders.Remove(referenceId);
        _released.Add(referenceId);
        if (!forced && _released.Count < UnloadingReferenceCount && !CachelessReferenceIds.Contains(referenceId))
            return [];

        _released.Clear();
        var free = _holders.Where(bundle => bundle.Value.Count == 0).Select(bundle => bundle.Key).ToArray();
        foreach (var bundle in free)
            _holders.Remove(bundle);
        return free;
    }

    public void Clear() => _holders.Clear();
}
