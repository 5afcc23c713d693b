using Orvane.Netplays;
using Orvane.Rooms;

namespace Orvane;

/// <summary>The running game's part in real-time rooms. Every battle runs in one, also a battle that is fought alone.</summary>
public static class Netplay
{
    private static readonly Local<RoomClient> Line = new(MakeClient);
    private static readonly Local<NetplayObjects> Shared = new(() => new NetplayObjects(Game.Current, Client));

    public static RoomClient Client => Line.Value;

    /// <summary>The objects that all players of the room see.</summary>
    public static NetplayObjects Objects => Shared.Value;

    private static RoomClient MakeClient()
    {
        var game = Game.Current;
        var client = new RoomClient(() => game.Time.Real);
        client.Wire.Register(
            'P', (writer, party) => writer.Write(Party.Serialize(party)), reader => Party.Deserialize(reader.ReadBytes(Party.SerializedLength)));
        game.During(Phase.Arrivals, client.Deliver);
        return client;
    }
}
