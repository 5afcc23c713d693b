namespace Orvane;

/// <summary>Keeps objects asleep under a name, the last one on top.</summary>
public sealed class ObjectPool : SingletonInstance<ObjectPool>
{
    private readonly Dictionary<string, Stack<GameObject>> _sleeping = [];

    public static ObjectPool Instance => SharedInstance;

    public void Push(string name, GameObject target)
    {
        if (!_sleeping.TryGetValue(name, out var stack))
            _sleeping[name] = stack = new Stack<GameObject>();
        stack.Push(target);
        target.ActiveSelf = false;
    }

    /// <summary>The latest of this name that still lives, still asleep; none when there is none.</summary>
    public GameObject? Pop(string name)
    {
        if (!_sleeping.TryGetValue(name, out var stack))
            return null;
        while (stack.TryPop(out var target))
        {
            if (target.IsAlive())
                return target;
        }
        return null;
    }
}
