using Orvane.Netplays;
using Orvane.Rooms;

namespace Orvane;

/// <summary>The current game's access to real-time rooms. Every battle runs in a room; a solo battle uses an offline one.</summary>
public static class Netplay
{
    private static readonly Local<IRoomTransport> Transport = new(() => throw new InvalidOperationException("No room transport is set."));
    private static readonly Local<RoomClient> CurrentClient = new(CreateClient);
    private static readonly Local<NetplayObjects> CurrentObjects = new(() => new NetplayObjects(Game.Current, Client));

    public static RoomClient Client => CurrentClient.Value;

    /// <summary>The objects shared by all players in the room.</summary>
    public static NetplayObjects Objects => CurrentObjects.Value;

    /// <summary>
    /// Sets the transport to the room service. Call before the first use of <see cref="Client"/>; without it only offline rooms
    /// work.
    /// </summary>
    public static void Use(IRoomTransport transport) => Transport.Value = transport;

    private static RoomClient CreateClient()
    {
        var game = Game.Current;
        var client = new RoomClient(() => game.Time.Real, Transport.Existing);
        NetplayCustomTypeRegister.Register(client.Wire);
        game.During(Phase.Arrivals, client.Deliver);
        return client;
    }
}
