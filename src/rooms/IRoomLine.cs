namespace Orvane.Rooms;

/// <summary>A way to the room service, for one connection after another. What arrives is kept until it is asked for.</summary>
public interface IRoomLine
{
    /// <summary>False before the line stands and after it has broken.</summary>
    bool IsOpen { get; }

    /// <summary>False when there is no line and none is being made.</summary>
    bool IsAlive { get; }

    void Open();

    void Close();

    void Send(byte[] message);

    bool TryReceive(out byte[] message);
}
