namespace Orvane.Engine;

/// <summary>A running coroutine. Use it to stop the coroutine or to wait for it.</summary>
public sealed class Routine
{
    private readonly Game _game;
    private readonly Stack<IEnumerator<Wait>> _calls = new();
    private Wait? _wait;
    private int _waitingSince;
    private bool _isMoving;

    internal Routine(Game game, IEnumerator<Wait> body, Component? owner)
    {
        _game = game;
        _calls.Push(body);
        Owner = owner;
    }

    /// <summary>True once the coroutine has finished, thrown or been stopped.</summary>
    public bool IsOver { get; private set; }

    internal Component? Owner { get; }
    internal bool FollowsSteps => _wait is { FollowsSteps: true };

    /// <summary>Stops the coroutine and runs its <c>finally</c> blocks. A coroutine that stops itself runs on to its next yield.</summary>
    public void Stop()
    {
        IsOver = true;
        if (!_isMoving)
            Unwind();
    }

    /// <summary>Continues if the current wait is over. A wait for a physics step may end in the frame in which it began.</summary>
    internal void Resume(bool afterStep)
    {
        if (IsOver || !afterStep && _waitingSince == _game.Time.Frame)
            return;
        try
        {
            if (_wait?.IsOver(_game.Time) == false)
                return;
        }
        catch (Exception error)
        {
            Fail(error);
            return;
        }
        Move();
    }

    /// <summary>Runs to the next wait.</summary>
    internal void Move()
    {
        _isMoving = true;
        try
        {
            while (!IsOver && _calls.TryPeek(out var body))
            {
                if (!body.MoveNext())
                {
                    _calls.Pop().Dispose();
                    continue;
                }
                if (body.Current is Wait.InnerRoutine inner)
                {
                    _calls.Push(inner.Routine);
                    continue;
                }
                _wait = body.Current;
                _wait.Begin(_game.Time);
                _waitingSince = _game.Time.Frame;
                break;
            }
        }
        catch (Exception error)
        {
            Fail(error);
        }
        _isMoving = false;

        if (_calls.Count == 0)
            IsOver = true;
        if (IsOver)
            Unwind();
    }

    private void Fail(Exception error)
    {
        IsOver = true;
        _game.Log.Error($"A coroutine of {Owner?.ToString() ?? "the game"} failed.", error);
    }

    private void Unwind()
    {
        while (_calls.TryPop(out var body))
        {
            try
            {
                body.Dispose();
            }
            catch (Exception error)
            {
                _game.Log.Error("A coroutine failed while being stopped.", error);
            }
        }
    }
}
