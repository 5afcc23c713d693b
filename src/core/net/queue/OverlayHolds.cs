namespace Orvane.Nets;

/// <summary>
/// Opens the loading overlay for the queue and counts the holds, separately for the batch being sent and for requests that still wait.
/// A finished exchange closes the overlay at least once, because screens open it too and leave it to the reply to close it.
/// </summary>
internal sealed class OverlayHolds(Action open, Action close)
{
    private int _waiting;
    private int _sent;

    public bool Any => _waiting + _sent > 0;

    public void Add(bool forBatch = false)
    {
        if (forBatch)
            _sent++;
        else
            _waiting++;
        open();
    }

    /// <summary>Call when the waiting requests go into a new batch.</summary>
    public void MoveToBatch() => (_sent, _waiting) = (_sent + _waiting, 0);

    /// <summary>Call when the batch is dropped, but the requests behind it are not.</summary>
    public void MoveToQueue() => (_sent, _waiting) = (0, _sent + _waiting);

    /// <summary>Keeps the overlay open if other requests wait.</summary>
    public void ReleaseBatch()
    {
        var count = Any ? _sent : 1;
        _sent = 0;
        Close(count);
    }

    public void ReleaseAll()
    {
        var count = Math.Max(1, _waiting + _sent);
        (_waiting, _sent) = (0, 0);
        Close(count);
    }

    private void Close(int count)
    {
        for (var i = 0; i < count; i++)
            close();
    }
}
