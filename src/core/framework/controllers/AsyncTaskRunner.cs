namespace Tessel;

/// <summary>Runs a coroutine on a temporary object, invokes a callback when it ends, then destroys the object.</summary>
public sealed class AsyncTaskRunner : Component
{
    private IEnumerator<Wait>? _routine;
    private Action? _completed;

    public static AsyncTaskRunner Create() => new GameObject(nameof(AsyncTaskRunner)).Add<AsyncTaskRunner>();

    public static void Run(IEnumerator<Wait> routine, Action? completed)
    {
        var runner = Create();
        runner._routine = routine;
        runner._completed = completed;
        runner.Run();
    }

    public void Run()
    {
        if (_routine is not null)
            Start(RunToEnd(_routine));
    }

    private IEnumerator<Wait> RunToEnd(IEnumerator<Wait> routine)
    {
        yield return Wait.For(routine);
        _completed?.Invoke();
        Object.Destroy();
    }
}
