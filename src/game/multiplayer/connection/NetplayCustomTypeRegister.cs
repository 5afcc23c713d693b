using Orvane.Rooms;

namespace Orvane.Netplays;

/// <summary>The game's own types that can be sent in properties and messages.</summary>
internal static class NetplayCustomTypeRegister
{
    public static void Register(Wire wire) => wire.Register(
        'P', (writer, party) => writer.Write(Party.Serialize(party)),
        reader => Party.Deserialize(reader.ReadBytes(Party.SerializedLength)));
}
