namespace Tessel;

/// <summary>One step of an action chain. Its action runs only once; if the chain runs again, only the delay repeats.</summary>
public sealed class ActionWrapper
{
    public ActionWrapper(Action action) => Action = action;

    public ActionWrapper(Action<Action> asyncAction) => AsyncAction = asyncAction;

    public ActionWrapper(float duration) => Duration = duration;

    public ActionWrapper(Action action, float duration)
    {
        Action = action;
        Duration = duration;
    }

    public Action? Action { get; private set; }
    public Action<Action>? AsyncAction { get; private set; }
    public float? Duration { get; }

    internal (Action? Action, Action<Action>? AsyncAction) Take()
    {
        var taken = (Action, AsyncAction);
        (Action, AsyncAction) = (null, null);
        return taken;
    }
}
