namespace Orvane.Rooms;

/// <summary>The limits of a connection. The service drops a client that exceeds one.</summary>
public static class RoomLimits
{
    public const int MaxMessageBytes = 32 << 10;

    /// <summary>The serialized size of a room's or a player's property table.</summary>
    public const int MaxTableBytes = 16 << 10;

    /// <summary>Sustained traffic from one client, including <see cref="MessageOverhead"/>.</summary>
    public const int BytesPerSecond = 512 << 10;

    /// <summary>Traffic that may arrive at once, such as the backlog after a network stall.</summary>
    public const int BurstBytes = 4 * BytesPerSecond;

    /// <summary>Charged for every message on top of its size, so that a flood of tiny messages also hits the limit.</summary>
    public const int MessageOverhead = 128;

    /// <summary>Messages that may wait for a socket whose other end is not reading.</summary>
    public const int MaxQueuedMessages = 8192;

    /// <summary>The total size of those messages. Two players sending at full speed take several seconds to reach it.</summary>
    public const int MaxQueuedBytes = 4 << 20;

    /// <summary>Seconds between two pings of a client.</summary>
    public const double PingInterval = 1;

    /// <summary>Seconds of silence after which either side gives the connection up.</summary>
    public const double SilenceTimeout = 15;
}
