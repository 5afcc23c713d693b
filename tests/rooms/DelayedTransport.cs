/*
 * Links a client to a RoomService in the same process through two queues whose entries carry their
 * delivery time. Nothing runs in the background: TryReceive hands due client messages to the
 * service and then returns one due reply, so a sent message moves on only when the client polls.
 */
namespace Orvane.Tests;

/// <summary>An in-memory transport with a fixed delay in both directions.</summary>
internal sealed class DelayedTransport(RoomService service, Func<double> now, double delay) : IRoomTransport
{
    private readonly Queue<(double Time, byte[] Data)> _incoming = [];
    private readonly Queue<(double Time, byte[] Data)> _outgoing = [];
    private RoomService.Peer? _peer;

    public bool IsOpen => _peer is not null;
    public bool IsAlive => _peer is not null;

    public void Open() => _peer = service.Open(data => _incoming.Enqueue((now() + delay, data)));

    public void Close()
    {
        if (_peer is { } guest)
            service.Close(guest);
        _peer = null;
        _incoming.Clear();
        _outgoing.Clear();
    }

    public void Send(byte[] message)
    {
        if (_peer is not null)
            _outgoing.Enqueue((now() + delay, message));
    }

    public bool TryReceive(out byte[] message)
    {
        // With a delay of 0.1, a message sent at 2.0 reaches the service at the first poll from
        // 2.1 on. The delay is fixed, so the head of the queue is the earliest entry.
        while (_outgoing.TryPeek(out var sent) && sent.Time <= now())
            service.Receive(_peer!, _outgoing.Dequeue().Data);
        message = [];
        if (!_incoming.TryPeek(out var next) || next.Time > now())
            return false;
        message = _incoming.Dequeue().Data;
        return true;
    }
}
