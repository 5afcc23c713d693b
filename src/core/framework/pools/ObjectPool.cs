namespace Orvane;

/// <summary>Stores deactivated objects by name, last in, first out.</summary>
public sealed class ObjectPool : SingletonInstance<ObjectPool>
{
    private readonly Dictionary<string, Stack<GameObject>> _idle = [];

    public static ObjectPool Instance => SharedInstance;

    public void Push(string name, GameObject target)
    {
        if (!_idle.TryGetValue(name, out var stack))
            _idle[name] = stack = new Stack<GameObject>();
        stack.Push(target);
        target.ActiveSelf = false;
    }

    /// <summary>Removes and returns the newest live object with this name, still inactive, or null if there is none.</summary>
    public GameObject? Pop(string name)
    {
        if (!_idle.TryGetValue(name, out var stack))
            return null;
        while (stack.TryPop(out var target))
        {
            if (target.IsAlive())
                return target;
        }
        return null;
    }
}
