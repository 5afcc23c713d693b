/*
 * Links a client to a RoomService through two queues whose entries carry their delivery time.
 * Nothing moves unless TryReceive is polled: it first passes due outgoing messages to the service,
 * then returns at most one due incoming message.
 */
namespace Orvane.Tests;

/// <summary>An in-memory transport with a fixed delay in both directions.</summary>
internal sealed class SlowLine(RoomService service, Func<double> now, double delay) : IRoomLine
{
    private readonly Queue<(double Time, byte[] Data)> _coming = [];
    private readonly Queue<(double Time, byte[] Data)> _going = [];
    private RoomService.Guest? _guest;

    public bool IsOpen => _guest is not null;
    public bool IsAlive => _guest is not null;

    public void Open() => _guest = service.Open(data => _coming.Enqueue((now() + delay, data)));

    public void Close()
    {
        if (_guest is { } guest)
            service.Close(guest);
        _guest = null;
        _coming.Clear();
        _going.Clear();
    }

    public void Send(byte[] message)
    {
        if (_guest is not null)
            _going.Enqueue((now() + delay, message));
    }

    public bool TryReceive(out byte[] message)
    {
        // The delay is fixed, so the head is due first. With a delay of 0.05, a message sent at
        // 1.00 is delivered from 1.05.
        while (_going.TryPeek(out var sent) && sent.Time <= now())
            service.Receive(_guest!, _going.Dequeue().Data);
        message = [];
        if (!_coming.TryPeek(out var next) || next.Time > now())
            return false;
        message = _coming.Dequeue().Data;
        return true;
    }
}
