namespace Tessel;

/// <summary>
/// Gives the device's back key to whoever asked for it last: the screen or popup in front. While a screen is being opened nobody gets
/// it.
/// </summary>
public sealed class BackKeyManager : SingletonGameObject<BackKeyManager>
{
    private readonly List<Action> _actions = [];

    public void AddAction(Action action) => _actions.Add(action);

    /// <summary>Takes the first equal action off: same object, same method.</summary>
    public void RemoveAction(Action action) => _actions.Remove(action);

    public void Execute()
    {
        _actions.RemoveAll(static action => action.Target is IMortal { IsDestroyed: true });
        if (_actions is [.., var newest])
            newest();
    }

    protected override void OnFrame()
    {
        if (Game.Input.BackWentDown && !PrefabControllerActivator.SharedInstance.IsActivating)
            Execute();
    }
}
