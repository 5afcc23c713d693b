namespace Tessel;

/// <summary>Runs steps one after another: callbacks, waits, and steps that say themselves when they are done. Then it goes.</summary>
public sealed class ActionChainManager : Component
{
    private readonly List<ActionWrapper> _actions = [];

    public static ActionChainManager Create(GameObject target) => target.Add<ActionChainManager>();

    public ActionChainManager Add(Action action) => Add(new ActionWrapper(action));

    /// <summary>The step gets a callback that it calls when it is done.</summary>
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
