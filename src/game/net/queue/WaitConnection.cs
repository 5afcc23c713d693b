namespace Orvane.Nets;

/// <summary>Waits for a reply, but not for ever: after the time-out, in real time, the exchange is given up.</summary>
internal sealed class WaitConnection(Exchange exchange, double timeout) : Wait
{
    private double _startedTime;

    /// <summary>Whether the time was up before the reply came.</summary>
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
