/*
 * Turns requested names into database entries by walking dependencies depth first, parents before
 * children. With a chain a, b, c, mode All collects all three, None only a, and other modes a and
 * b.
 */
using Orvane.Assets.Databases;

namespace Orvane.Assets;

/// <summary>Collects the assets that a request needs. Each asset is expanded only once, so cycles terminate.</summary>
internal sealed class DependencyWalk(Database database)
{
    private readonly HashSet<string> _targets = [];
    private readonly HashSet<string> _expanded = [];
    private readonly List<AssetInfo> _assets = [];

    /// <summary>In visiting order.</summary>
    public IReadOnlyList<AssetInfo> Assets => _assets;

    public void Add(RequestingAsset request) => AddDependency(request.AssetName, request.DependencyMode, request.DependencyTypes);

    private void AddDependency(string name, Asset.DependencyMode mode, Type[]? types)
    {
        if (!database.AssetHash.TryGetValue(name, out var asset))
        {
            Game.Current.Log.Error("Databaseに登録されていないAssetです。" + name);
            return;
        }
        // The types only filter what is collected; the walk goes on through assets that do not
        // match.
        if (asset.IsOfAny(types) && _targets.Add(name))
            _assets.Add(asset);
        if (mode == Asset.DependencyMode.None || _expanded.Contains(name))
            return;
        // One-level visits are not marked, so a later All visit can still go deeper.
        if (mode == Asset.DependencyMode.All)
            _expanded.Add(name);
        foreach (var dependency in asset.dependencies)
            AddDependency(dependency, mode == Asset.DependencyMode.All ? mode : Asset.DependencyMode.None, types);
    }
}
