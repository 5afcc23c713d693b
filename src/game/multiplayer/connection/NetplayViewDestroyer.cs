using Orvane.Rooms;

namespace Orvane.Netplays;

/// <summary>Takes a shared object out of every player's game.</summary>
public sealed class NetplayViewDestroyer : NetplayBehaviour
{
    public void Execute() => NetplayView.Call(nameof(DestroyRPC), Audience.All);

    [RemoteCall]
    private void DestroyRPC() => Object.Destroy();
}
