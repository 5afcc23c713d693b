namespace Orvane.Rooms;

/// <summary>A reusable connection to the room service. Incoming messages are buffered until polled.</summary>
public interface IRoomTransport
{
    /// <summary>Whether the connection is established.</summary>
    bool IsOpen { get; }

    /// <summary>Whether the connection is established or being established.</summary>
    bool IsAlive { get; }

    void Open();

    void Close();

    void Send(byte[] message);

    bool TryReceive(out byte[] message);
}
