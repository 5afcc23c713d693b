using Orvane.Assets;

namespace Orvane;

/// <summary>
/// A pool for short-lived objects such as effects, shots and stamps. Returned objects are deactivated and kept until their
/// template is requested again. The pool is cleared whenever the root screen changes.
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

    /// <summary>Returns a new or reused instance of the template, or null if the template does not exist.</summary>
    public static GameObject? Instantiate(string assetName, GameObject? parent = null) =>
        Instantiate(new GameObjectContainer(assetName), parent);

    /// <inheritdoc cref="Instantiate(string, GameObject?)"/>
    public static GameObject? Instantiate(GameObjectContainer template, GameObject? parent = null) => Live.Value?.PoolOut(template, parent);

    /// <summary>Returns an object to the pool after a delay in game time, in the next frame at the earliest.</summary>
    public static void Destroy(GameObject target, double delay = 0) => Live.Value?.PoolIn(target, delay);

    /// <inheritdoc cref="Destroy(GameObject, double)"/>
    public static void Destroy(Component component, double delay = 0) => Destroy(component.Object, delay);

    /// <summary>Destroys all idle objects. Objects in use stay alive, but the pool no longer tracks them.</summary>
    public static void Clear() => Live.Value?.DestroyAll();

    public GameObject? PoolOut(GameObjectContainer template, GameObject? parent)
    {
        if (template.Asset is not { } asset)
            return null;

        var target = Reuse(template.GetAssetName());
        var isReused = target is not null;
        if (target is null)
        {
            target = asset.Instantiate(parent).GetOrAdd<PoolTarget>();
            target.assetname = template.GetAssetName();
        }
        target.instantiatedTime = Time.Game;
        if (isReused)
        {
            target.Object.SetParent(parent);
            asset.ResetTransform(target.Object);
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

    /// <summary>Deactivates an object and stores it. Does nothing unless the object is currently out of this pool.</summary>
    public void PoolIn(PoolTarget target)
    {
        if (!_pooledOut.Remove(target) || !target.IsAlive())
            return;
        target.Object.ActiveSelf = false;
        target.Object.SetParent(_root);
        if (!_pooledIn.TryGetValue(target.assetname, out var idle))
            _pooledIn[target.assetname] = idle = [];
        idle.Add(target);
        _weight += target.Weight;
    }

    /// <summary>Returns every object in use to the pool.</summary>
    public void PoolInAll()
    {
        foreach (var target in _pooledOut.ToArray())
            PoolIn(target);
        _pooledOut.Clear();
        Resize(force: false);
    }

    /// <summary>Destroys the least recently used idle objects if the pool is over its limit, or all of them if forced.</summary>
    public void Resize(bool force)
    {
        if (!force && _weight <= MaxPoolInWeight)
            return;
        foreach (var target in _pooledIn.Values.SelectMany(idle => idle).OrderBy(target => target.instantiatedTime).ToArray())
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
        var idle = _pooledIn[target.assetname];
        idle.Remove(target);
        if (idle.Count == 0)
            _pooledIn.Remove(target.assetname);
        _weight -= target.Weight;
        target.Object.Destroy();
    }

    private PoolTarget? Reuse(string assetName)
    {
        if (!_pooledIn.TryGetValue(assetName, out var idle))
            return null;
        while (idle.Count > 0)
        {
            var target = idle[0];
            idle.RemoveAt(0);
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
        var isPooledOut = pooled is not null && _pooledOut.Contains(pooled);
        if (isPooledOut)
            PoolIn(pooled!);
        // Destroy objects that the pool does not track; otherwise they would never be removed.
        if (!isPooledOut || pooled!.Object != target)
            target.Destroy();
    }
}
