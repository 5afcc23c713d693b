using System.Collections.Concurrent;

namespace Orvane.Engine;

/// <summary>
/// Work that may run beside the game: reading, decoding, sending. Its result arrives on the game's thread at the start of a later
/// frame. A stepped game runs the work at once, so that the same steps always give the same frames.
/// </summary>
public sealed class Jobs
{
    private readonly ConcurrentQueue<Action> _finished = [];

    /// <summary>Set by a host that lives in real time.</summary>
    public bool RunBeside { get; set; }

    /// <summary>Runs the work, then hands its result, or the error it ended with, to the callback in a later frame.</summary>
    public void Run<T>(Func<T> work, Action<T?, Exception?> then)
    {
        if (RunBeside)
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
                log.Error("The end of a job failed.", error);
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
