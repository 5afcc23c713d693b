namespace Orvane.Assets;

/// <summary>
/// Tracks which owners reference which bundles. Unloading is batched, so moving back and forth between a few screens does not
/// reload them.
/// </summary>
internal sealed class BundleReferences
{
    private const int UnloadingReferenceCount = 8;

    /// <summary>Owners whose bundles are large enough to be unloaded immediately.</summary>
    private static readonly string[] CachelessReferenceIds = [nameof(TitleController)];

    private readonly Dictionary<string, HashSet<string>> _holders = [];
    private readonly HashSet<string> _released = [];

    public void Add(string referenceId, string bundle)
    {
        if (!_holders.TryGetValue(bundle, out var holders))
            _holders[bundle] = holders = [];
        holders.Add(referenceId);
    }

    /// <summary>Removes all references of an owner.</summary>
    /// <returns>The unreferenced bundles if it is time to unload them, otherwise an empty list.</returns>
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
