namespace Tessel;

/// <summary>
/// Sends the back key to the most recently registered action, normally that of the top screen or popup. The key is ignored while
/// a screen is opening, unless a dialog has appeared over it, and whenever a touch would be (<see cref="PressGate"/>).
/// </summary>
public sealed class BackKeyManager : SingletonGameObject<BackKeyManager>
{
    private readonly List<Action> _actions = [];

    public void AddAction(Action action) => _actions.Add(action);

    /// <summary>Registers an action that gets the key only after all others have been removed.</summary>
    public void AddLowestAction(Action action) => _actions.Insert(0, action);

    /// <summary>Removes the first action with the same target and method.</summary>
    public void RemoveAction(Action action) => _actions.Remove(action);

    public void Execute()
    {
        _actions.RemoveAll(static action => action.Target is IDestroyable { IsDestroyed: true });
        if (_actions is [.., var newest])
            newest();
    }

    protected override void OnFrame()
    {
        if (Game.Input.BackWentDown && PrefabControllerActivator.SharedInstance.AcceptsInput && !Game.Events.IgnoresBack)
            Execute();
    }
}
