namespace Orvane.Rooms;

/// <summary>A reusable, ordered and reliable connection to the room service. Incoming messages are buffered until polled.</summary>
public interface IRoomTransport
{
    /// <summary>True from <see cref="Open"/> until it is closed, or until it has ended and its last message has been polled.</summary>
    bool IsAlive { get; }

    void Open();

    /// <summary>Ends the connection. Messages that were already sent are still delivered.</summary>
    void Close();

    void Send(byte[] message);

    /// <summary>The next message that has arrived, or null.</summary>
    byte[]? Receive();
}
