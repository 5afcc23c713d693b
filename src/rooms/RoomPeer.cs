using System.Security.Cryptography;

namespace Orvane.Rooms;

/// <summary>The service's state of one connected client.</summary>
public sealed class RoomPeer
{
    private double _allowance = RoomLimits.BurstBytes;

    internal RoomPeer(Action<byte[]> send, Action close, double now) => (Send, Close, LastHeard) = (send, close, now);

    internal Action<byte[]> Send { get; }
    internal Action Close { get; }
    internal byte[] Nonce { get; } = RandomNumberGenerator.GetBytes(32);
    internal double LastHeard { get; private set; }

    /// <summary>Null until the client has signed in with <see cref="Hello"/>.</summary>
    internal RoomIdentity? Identity { get; set; }
    internal string Version { get; set; } = "";
    internal string? Lobby { get; set; }

    /// <summary>Whether the lobby has changed since the client was last sent its list.</summary>
    internal bool IsListStale { get; set; }

    /// <summary>Whether the client has been sent a list since the last tick. The next one waits for a tick.</summary>
    internal bool HasNewList { get; set; }
    internal HostedRoom? Room { get; set; }
    internal int Id { get; set; }
    internal Dictionary<string, object?> Properties { get; set; } = [];

    /// <summary>Charges a received message to the client's token bucket. Returns false when the client is flooding.</summary>
    internal bool TryCharge(int bytes, double now)
    {
        _allowance = Math.Min(RoomLimits.BurstBytes, _allowance + (now - LastHeard) * RoomLimits.BytesPerSecond);
        _allowance -= bytes + RoomLimits.MessageOverhead;
        LastHeard = now;
        return _allowance >= 0;
    }
}
