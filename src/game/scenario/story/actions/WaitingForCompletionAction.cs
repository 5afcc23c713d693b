namespace Orvane.StoryActions;

/// <summary>An action that is done when its completion callback has been called, at once or later.</summary>
public abstract class WaitingForCompletionAction : StoryActionForm
{
    [NotSaved]
    private bool _isCompleted;

    /// <summary>Seconds between <see cref="Prepare"/> and <see cref="Execute"/>.</summary>
    protected virtual float Delay => 0;

    public sealed override IEnumerator<Wait> ExecuteRoutine()
    {
        _isCompleted = false;
        Prepare();
        if (Delay > 0)
            yield return Wait.Seconds(Delay);
        Execute(OnComplete);
        while (!_isCompleted)
            yield return Wait.Frame;
        BeforeNextAction();
        yield return Wait.Frame;
    }

    /// <summary>Called at the start of every run.</summary>
    protected virtual void Prepare() { }

    protected abstract void Execute(Action completion);

    protected virtual void BeforeNextAction() { }

    protected void OnComplete() => _isCompleted = true;
}
