namespace Tessel;

/// <summary>Runs a sequence of callbacks, delays and asynchronous steps, then destroys itself.</summary>
public sealed class ActionChainManager : Component
{
    private readonly List<ActionWrapper> _actions = [];

    public static ActionChainManager Create(GameObject target) => target.Add<ActionChainManager>();

    public ActionChainManager Add(Action action) => Add(new ActionWrapper(action));

    /// <summary>Adds an asynchronous step, which must invoke the given callback when it is done.</summary>
    public ActionChainManager Add(Action<Action> asyncAction) => Add(new ActionWrapper(asyncAction));

    public ActionChainManager Wait(float seconds) => Add(new ActionWrapper(seconds));

    public void Execute() => Start(Run());

    private ActionChainManager Add(ActionWrapper action)
    {
        _actions.Add(action);
        return this;
    }

    private IEnumerator<Wait> Run()
    {
        foreach (var step in _actions)
        {
            if (step.Duration is { } seconds)
                yield return Orvane.Engine.Wait.Seconds(seconds);
            var (action, asyncAction) = step.Take();
            action?.Invoke();
            if (asyncAction is null)
                continue;
            var isDone = false;
            asyncAction(() => isDone = true);
            while (!isDone)
                yield return Orvane.Engine.Wait.Frame;
        }
        Destroy();
    }
}
