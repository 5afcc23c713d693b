namespace Orvane.Nets;

/// <summary>Waits for a reply, and aborts the exchange after a time-out in real time.</summary>
internal sealed class WaitConnection(PendingRequest exchange, double timeout) : Wait
{
    private double _startedTime;

    /// <summary>True if the wait timed out.</summary>
    public bool IsRetried { get; private set; }

    public WebReply? Reply => exchange.Reply;

    protected override void Begin(Time time) => _startedTime = time.Real;

    protected override bool IsOver(Time time)
    {
        if (exchange.IsDone)
            return true;
        if (time.Real - _startedTime <= timeout)
            return false;
        exchange.Abort();
        IsRetried = true;
        return true;
    }
}
