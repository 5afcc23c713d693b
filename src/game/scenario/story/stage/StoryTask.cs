namespace Orvane.Stories;

/// <summary>A piece of work that a story action hands to the stage or the log.</summary>
public abstract class StoryTask
{
    [NotSaved]
    private Action? _onCancel;

    [field: NotSaved]
    protected Action? OnComplete { get; private set; }

    public void Regist(Action? onComplete, Action? onCancel) => (OnComplete, _onCancel) = (onComplete, onCancel);

    public abstract void Execute();

    /// <summary>Calls the completion callback. Later calls do nothing.</summary>
    public void Complete()
    {
        var callback = OnComplete;
        OnComplete = null;
        callback?.Invoke();
    }

    /// <summary>Calls the cancel callback. Later calls do nothing.</summary>
    public void Cancel()
    {
        var callback = _onCancel;
        _onCancel = null;
        callback?.Invoke();
    }
}
