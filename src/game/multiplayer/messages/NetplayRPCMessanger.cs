using Orvane.Netplays;
using Orvane.Rooms;

namespace Orvane;

/// <summary>Carries a player's keyed messages to the others. There is one for each player of the room.</summary>
public sealed class NetplayRPCMessanger : NetplayView
{
    [RemoteCall]
    private void SendQueue(int key, object?[] values, RoomPlayer sender) =>
        NetplayMessageManager.Instance.OnReceivedQueue(key, values, sender);

    [RemoteCall]
    private void SendProperty(int key, object?[] values, RoomPlayer sender) =>
        NetplayMessageManager.Instance.OnReceivedProperty(key, values, sender);

    /// <summary>A messenger is destroyed when its player leaves, instead of passing to the master.</summary>
    protected override void OnFrame()
    {
        if (!IsOwnerActive)
            Object.Destroy();
    }
}
