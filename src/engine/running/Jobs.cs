using System.Collections.Concurrent;

namespace Orvane.Engine;

/// <summary>
/// Background work such as reading, decoding and sending. Results are delivered on the game's thread at the start of a later
/// frame. In tests and tours the work runs synchronously, which keeps them deterministic.
/// </summary>
public sealed class Jobs
{
    private readonly ConcurrentQueue<Action> _finished = [];

    /// <summary>Whether work runs on the thread pool. Set by hosts that run in real time.</summary>
    public bool RunInBackground { get; set; }

    /// <summary>Runs the work and passes its result or exception to the callback in a later frame.</summary>
    public void Run<T>(Func<T> work, Action<T?, Exception?> then)
    {
        if (RunInBackground)
            ThreadPool.QueueUserWorkItem(_ => Finish(work, then));
        else
            Finish(work, then);
    }

    internal void Deliver(Log log)
    {
        for (var count = _finished.Count; count > 0 && _finished.TryDequeue(out var action); count--)
        {
            try
            {
                action();
            }
            catch (Exception error)
            {
                log.Error("A job's callback failed.", error);
            }
        }
    }

    private void Finish<T>(Func<T> work, Action<T?, Exception?> then)
    {
        try
        {
            var result = work();
            _finished.Enqueue(() => then(result, null));
        }
        catch (Exception error)
        {
            _finished.Enqueue(() => then(default, error));
        }
    }
}
