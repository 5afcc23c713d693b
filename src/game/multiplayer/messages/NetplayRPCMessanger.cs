using Orvane.Netplays;
using Orvane.Rooms;

namespace Orvane;

/// <summary>Carries a player's keyed messages to the others. There is one for each player of the room.</summary>
public sealed class NetplayRPCMessanger : NetplayView
{
    [RemoteCall]
    internal void SendQueue(int key, object?[] values, RoomPlayer sender) =>
        NetplayMessageManager.Instance.OnReceivedQueue((MessageKey)key, values, sender);

    [RemoteCall]
    internal void SendProperty(int key, object?[] values, RoomPlayer sender) =>
        NetplayMessageManager.Instance.OnReceivedProperty((MessageKey)key, values, sender);

    /// <summary>A messenger is destroyed when its player leaves, instead of passing to the master.</summary>
    protected override void OnFrame()
    {
        if (!IsOwnerActive)
            Object.Destroy();
    }
}
