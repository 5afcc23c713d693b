namespace Orvane.Engine;

/// <summary>The scheduler for a game's coroutines and delayed calls.</summary>
public sealed class Routines
{
    private readonly Game _game;
    private readonly List<Routine> _running = [];
    private readonly List<DelayedCall> _calls = [];

    internal Routines(Game game) => _game = game;

    /// <summary>How many coroutines and delayed calls are waiting.</summary>
    public int Count => _running.Count + _calls.Count;

    /// <summary>
    /// Starts a coroutine. It runs immediately up to its first wait, and stops when its owner is deactivated or destroyed.
    /// </summary>
    public Routine Start(IEnumerator<Wait> body, Component? owner = null)
    {
        var routine = new Routine(_game, body, owner);
        if (owner is not null)
        {
            if (owner.IsDestroyed || !owner.Object.IsActive)
            {
                _game.Log.Warning($"{owner} started a coroutine while it was not active; nothing runs.");
                routine.Stop();
                return routine;
            }
            owner.Routines ??= [];
            owner.Routines.RemoveAll(other => other.IsOver);
            owner.Routines.Add(routine);
        }

        routine.Move();
        if (!routine.IsOver)
            _running.Add(routine);
        return routine;
    }

    /// <summary>Calls the action after the given time, in the next frame at the earliest.</summary>
    public void Call(Action action, double after = 0, Clock clock = Clock.Game, Component? owner = null) =>
        _calls.Add(new DelayedCall(action, _game.Time.Now(clock) + after, clock, owner, _game.Time.Frame));

    public void CancelCalls(Component? owner, Action? action)
    {
        for (var i = _calls.Count - 1; i >= 0; i--)
        {
            if (_calls[i].Owner == owner && (action is null || _calls[i].Action == action))
                _calls.RemoveAt(i);
        }
    }

    public void StopAll(Component owner)
    {
        if (owner.Routines is not { Count: > 0 } routines)
            return;
        // Their finally blocks may start new coroutines, which keep running.
        Routine[] stopped = [.. routines];
        routines.Clear();
        foreach (var routine in stopped)
            routine.Stop();
    }

    internal void StopAll()
    {
        foreach (var routine in _running.ToArray())
            routine.Stop();
        _running.Clear();
        _calls.Clear();
    }

    internal void Run()
    {
        RunCalls();
        var count = _running.Count;
        for (var i = 0; i < count; i++)
        {
            if (!_running[i].FollowsSteps)
                _running[i].Resume(afterStep: false);
        }
        _running.RemoveAll(static routine => routine.IsOver);
    }

    internal void RunAfterStep()
    {
        var count = _running.Count;
        for (var i = 0; i < count; i++)
        {
            if (_running[i].FollowsSteps)
                _running[i].Resume(afterStep: true);
        }
    }

    private void RunCalls()
    {
        // Collect the due calls first, in scheduling order: a call may schedule or cancel others.
        List<DelayedCall>? due = null;
        for (var i = 0; i < _calls.Count; i++)
        {
            if (IsDue(_calls[i]))
                (due ??= []).Add(_calls[i]);
        }
        if (due is null)
            return;

        foreach (var call in due)
        {
            if (!_calls.Remove(call))
                continue;
            try
            {
                call.Action();
            }
            catch (Exception error)
            {
                _game.Log.Error($"A delayed call of {call.Owner?.ToString() ?? "the game"} failed.", error);
            }
        }
    }

    private bool IsDue(DelayedCall call) =>
        call.ScheduledFrame != _game.Time.Frame && _game.Time.Now(call.Clock) >= call.Time - 1e-9;

    private sealed record DelayedCall(Action Action, double Time, Clock Clock, Component? Owner, int ScheduledFrame);
}
