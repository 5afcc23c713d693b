using Orvane.Assets;

namespace Orvane;

/// <summary>
/// Lends objects that come and go quickly: effects, shots, stamps. What is given back sleeps here until the same thing is wanted
/// again. Every new root screen starts with an empty pool.
/// </summary>
public sealed class GameObjectPool : Component
{
    public const int MaxPoolInWeight = 50;
    public const int ResizingPoolInWait = 10;

    private static readonly LiveInstance<GameObjectPool> Live = new();

    private readonly Dictionary<string, List<PoolTarget>> _pooledIn = [];
    private readonly HashSet<PoolTarget> _pooledOut = [];
    private readonly HashSet<GameObject> _willPoolIn = [];
    private GameObject? _root;
    private int _weight;

    /// <summary>An object of the template, new or used; none when there is no such template.</summary>
    public static GameObject? Instantiate(string assetName, GameObject? parent = null) =>
        Instantiate(new GameObjectContainer(assetName), parent);

    /// <inheritdoc cref="Instantiate(string, GameObject?)"/>
    public static GameObject? Instantiate(GameObjectContainer template, GameObject? parent = null) => Live.Value?.PoolOut(template, parent);

    /// <summary>Gives an object back after some game time, in the next frame at the earliest.</summary>
    public static void Destroy(GameObject target, double delay = 0) => Live.Value?.PoolIn(target, delay);

    /// <inheritdoc cref="Destroy(GameObject, double)"/>
    public static void Destroy(Component component, double delay = 0) => Destroy(component.Object, delay);

    /// <summary>Ends everything that sleeps in the pool. What is in use stays, and belongs to nobody.</summary>
    public static void Clear() => Live.Value?.DestroyAll();

    public GameObject? PoolOut(GameObjectContainer template, GameObject? parent)
    {
        if (template.Asset is not { } asset)
            return null;

        var target = Reuse(template.GetAssetName());
        var isReused = target is not null;
        if (target is null)
        {
            target = asset.Make(parent).GetOrAdd<PoolTarget>();
            target.assetname = template.GetAssetName();
        }
        target.instantiatedTime = Time.Game;
        if (isReused)
        {
            target.Object.SetParent(parent);
            asset.Place(target.Object);
            target.Object.ActiveSelf = true;
            target.OnReuse();
        }
        _pooledOut.Add(target);
        return target.Object;
    }

    public void PoolIn(GameObject target, double delay)
    {
        if (target.IsAlive() && _willPoolIn.Add(target))
            Start(PoolInLater(target, delay));
    }

    /// <summary>Puts a lent object to sleep. One that is not lent is left alone.</summary>
    public void PoolIn(PoolTarget target)
    {
        if (!_pooledOut.Remove(target) || !target.IsAlive())
            return;
        target.Object.ActiveSelf = false;
        target.Object.SetParent(_root);
        if (!_pooledIn.TryGetValue(target.assetname, out var waiting))
            _pooledIn[target.assetname] = waiting = [];
        waiting.Add(target);
        _weight += target.Weight;
    }

    /// <summary>Takes back everything that is lent.</summary>
    public void PoolInAll()
    {
        foreach (var target in _pooledOut.ToArray())
            PoolIn(target);
        _pooledOut.Clear();
        Resize(force: false);
    }

    /// <summary>Ends the longest unused objects when there are too many; all of them when forced.</summary>
    public void Resize(bool force)
    {
        if (!force && _weight <= MaxPoolInWeight)
            return;
        foreach (var target in _pooledIn.Values.SelectMany(waiting => waiting).OrderBy(target => target.instantiatedTime).ToArray())
        {
            if (!force && _weight <= ResizingPoolInWait)
                return;
            Destroy(target);
        }
    }

    public void DestroyAll()
    {
        _root?.Destroy();
        _pooledIn.Clear();
        _pooledOut.Clear();
        _weight = 0;
        _root = new GameObject(nameof(GameObjectPool), Object);
    }

    protected override void OnCreated()
    {
        Live.Value = this;
        DestroyAll();
    }

    private void Destroy(PoolTarget target)
    {
        var waiting = _pooledIn[target.assetname];
        waiting.Remove(target);
        if (waiting.Count == 0)
            _pooledIn.Remove(target.assetname);
        _weight -= target.Weight;
        target.Object.Destroy();
    }

    private PoolTarget? Reuse(string assetName)
    {
        if (!_pooledIn.TryGetValue(assetName, out var waiting))
            return null;
        while (waiting.Count > 0)
        {
            var target = waiting[0];
            waiting.RemoveAt(0);
            _weight -= target.Weight;
            if (target.IsAlive())
                return target;
        }
        return null;
    }

    private IEnumerator<Wait> PoolInLater(GameObject target, double delay)
    {
        yield return Wait.Seconds(delay);
        _willPoolIn.Remove(target);
        if (!target.IsAlive())
            yield break;
        var pooled = target.InChildren<PoolTarget>(includeInactive: true);
        if (pooled is not null && pooled.Object.Parent == _root)
            yield break;
        var isLent = pooled is not null && _pooledOut.Contains(pooled);
        if (isLent)
            PoolIn(pooled!);
        // What the pool did not lend, or has forgotten since, would stay for ever.
        if (!isLent || pooled!.Object != target)
            target.Destroy();
    }
}
