namespace Orvane.Assets;

/// <summary>
/// Tracks which owners reference which bundles. Unloading is batched, so moving back and forth between a few screens does not
/// reload them.
/// </summary>
internal sealed class BundleReferences
{
    private const int UnloadingReferenceCount = 8;

    /// <summary>Owners whose bundles are large enough to be unloaded immediately.</summary>
    private static readonly string[] CachelessReferenceIds = [Frameworks.Controller.GetControllerName(ScreenNames.Title)];

    /// <summary>The owners of each bundle.</summary>
    private readonly Dictionary<string, HashSet<string>> _referenceBundleCounts = [];

    /// <summary>The owners that were released since bundles were last unloaded.</summary>
    private readonly HashSet<string> _willUnloadReferenceIds = [];

    public void AddReferenceCount(string referenceId, string bundle)
    {
        if (!_referenceBundleCounts.TryGetValue(bundle, out var holders))
            _referenceBundleCounts[bundle] = holders = [];
        holders.Add(referenceId);
    }

    /// <summary>Removes all references of an owner.</summary>
    /// <returns>The unreferenced bundles if it is time to unload them, otherwise an empty list.</returns>
    public IReadOnlyList<string> Release(string referenceId, bool forced)
    {
        foreach (var holders in _referenceBundleCounts.Values)
            holders.Remove(referenceId);
        _willUnloadReferenceIds.Add(referenceId);
        if (!forced && _willUnloadReferenceIds.Count < UnloadingReferenceCount && !CachelessReferenceIds.Contains(referenceId))
            return [];

        _willUnloadReferenceIds.Clear();
        var free = _referenceBundleCounts.Where(bundle => bundle.Value.Count == 0).Select(bundle => bundle.Key).ToArray();
        foreach (var bundle in free)
            _referenceBundleCounts.Remove(bundle);
        return free;
    }

    public void Clear() => _referenceBundleCounts.Clear();
}
