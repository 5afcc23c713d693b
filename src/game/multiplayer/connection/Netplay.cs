using Orvane.Netplays;
using Orvane.Rooms;

namespace Orvane;

/// <summary>The running game's part in real-time rooms. Every battle runs in one, also a battle that is fought alone.</summary>
public static class Netplay
{
    private static readonly Local<IRoomLine> Way = new(() => throw new InvalidOperationException("There is no way to a room service."));
    private static readonly Local<RoomClient> Own = new(MakeClient);
    private static readonly Local<NetplayObjects> Shared = new(() => new NetplayObjects(Game.Current, Client));

    public static RoomClient Client => Own.Value;

    /// <summary>The objects that all players of the room see.</summary>
    public static NetplayObjects Objects => Shared.Value;

    /// <summary>The host of the game says how the room service is reached, before anything else. Without it players stay alone.</summary>
    public static void Use(IRoomLine line) => Way.Value = line;

    private static RoomClient MakeClient()
    {
        var game = Game.Current;
        var client = new RoomClient(() => game.Time.Real, Way.Existing);
        client.Wire.Register(
            'P', (writer, party) => writer.Write(Party.Serialize(party)), reader => Party.Deserialize(reader.ReadBytes(Party.SerializedLength)));
        game.During(Phase.Arrivals, client.Deliver);
        return client;
    }
}
