using Orvane.Rooms;

namespace Orvane.Netplays;

/// <summary>Destroys a shared object on every client.</summary>
public sealed class NetplayViewDestroyer : NetplayBehaviour
{
    public void Execute() => NetplayView.Call(nameof(DestroyRPC), Audience.All);

    [RemoteCall(ByAnyone = true)]
    private void DestroyRPC() => Object.Destroy();
}
