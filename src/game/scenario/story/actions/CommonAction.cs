namespace Orvane.StoryActions;

/// <summary>An action that runs several tasks at once and is done when all have completed.</summary>
public abstract class CommonAction : StoryActionForm
{
    [NotSaved]
    private int _taskCount;

    [NotSaved]
    private int _completedCount;

    public sealed override IEnumerator<Wait> ExecuteRoutine()
    {
        _taskCount = _completedCount = 0;
        Prepare();
        Execute();
        while (!IsAllCompleted())
            yield return Wait.Frame;
        BeforeNextAction();
        yield return Wait.Frame;
    }

    /// <summary>A motion that has ended and is then cut short completes twice, so the count may exceed the number of tasks.</summary>
    protected virtual bool IsAllCompleted() => _completedCount >= _taskCount;

    /// <summary>Called at the start of every run.</summary>
    protected virtual void Prepare() { }

    /// <summary>Starts the tasks, each with the callback from <see cref="AddTask"/>.</summary>
    protected abstract void Execute();

    protected virtual void BeforeNextAction() { }

    protected virtual void Cancel() { }

    /// <summary>Counts one more task and returns the callback that completes it.</summary>
    protected Action AddTask()
    {
        _taskCount++;
        return () => _completedCount++;
    }
}
