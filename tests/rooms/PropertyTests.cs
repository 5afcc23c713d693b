/*
 * Checks the typed wrappers around the plain tables that describe rooms and players. Values set
 * through a wrapper go through GetProperties and the client's wire format, and a second wrapper
 * reads them back. The other tests cover entries that are missing and values from outside that
 * have to be limited. Each test opens an empty game, because Netplay.Client belongs to a running
 * game.
 */
namespace Orvane.Tests;

public sealed class PropertyTests
{
    [Fact]
    public void Room_and_player_properties_survive_serialization()
    {
        using var test = TestGame.Empty();
        var room = new RoomProperty
        {
            Id = "u1",
            Rank = 12,
            Leader = new Party(1, 5),
            RoomType = RoomType.Private,
            RoomSizeType = RoomSizeType.Player3,
            Chapter = new Chapter(101),
        };
        var ship = new Ship();
        ship.SetLevel(ShipEquipmentType.Life, 3);
        room.SetShip(ship);
        // The null is an empty place in the party list. It must survive the trip, so that the list
        // keeps its length and positions.
        var player = new PlayerProperty([]) { Parties = [new Party(1, 7), null], IsReady = true };

        var read = new RoomProperty(RoundTrip(room.GetProperties()));
        Assert.Equal(("u1", 12, RoomType.Private, RoomSizeType.Player3), (read.Id, read.Rank, read.RoomType, read.RoomSizeType));
        Assert.Equal((5, 3, 101), (read.Leader!.Level, read.Ship.GetLevel(ShipEquipmentType.Life), read.Chapter.Id));
        var other = new PlayerProperty(RoundTrip(player.GetProperties()));
        Assert.Equal([7, null], other.Parties.Select(party => party?.Level));
        Assert.True(other.IsReady);
    }

    [Fact]
    public void Missing_properties_have_default_values()
    {
        using var test = TestGame.Empty();
        var room = new RoomProperty();
        Assert.Equal((1, RoomType.Open, RoomSizeType.Player2, ""), (room.Rank, room.RoomType, room.RoomSizeType, room.Name));
        // The 0 alone could be a real start time, so the out flag tells whether the entry was
        // there.
        Assert.Equal(0, RoomProperty.GetWillStartTime(room.GetProperties(), out var found));
        Assert.False(found);
        // The table holds a double, and the getter has to convert it to float.
        Assert.Equal(2.5f, RoomProperty.GetLatitude(new Dictionary<string, object?> { ["f"] = 2.5 }));
        Assert.Empty(new PlayerProperty([]).AllParties);
        Assert.Matches("^[0-9a-f]{6}$", NetplayUtil.GenerateShortId());
    }

    [Fact]
    public void A_name_from_another_player_is_cut_and_a_leader_that_cannot_exist_is_clamped()
    {
        using var test = TestGame.Empty();
        // The leading line break is dropped, and the 5000 characters are cut to twelve.
        var player = new PlayerProperty([]) { Name = "\n" + new string('猫', 5000) };
        Assert.Equal("猫猫猫猫猫猫猫猫猫猫猫猫", player.Name);

        // Results are (evolved count, level). Here 77 is lowered to 1 and -5 raised to 1, while
        // level 60 passes unchanged. A party id without a match gives no leader at all.
        Assert.Equal((1, 1), Find(party: 7, level: -5, evolved: 77));
        Assert.Equal((0, 60), Find(party: 7, level: 60, evolved: 0));
        Assert.Null(Find(party: 99_999, level: 1, evolved: 0));

        // Builds a room from a raw table as MultiRoom reads it. The keys must match exactly,
        // including the spelling of learder_level.
        static (int, int)? Find(int party, int level, int evolved) => new MultiRoom(new()
        {
            ["host"] = "",
            ["name"] = "",
            ["rank"] = 1,
            ["leader_name"] = "",
            ["room_size"] = 1,
            ["chapter_id"] = 1,
            ["guest_count"] = 0,
            ["lobby"] = "",
            ["created_at"] = 0L,
            ["leader_party_id"] = party,
            ["learder_level"] = level,
            ["leader_evolved_count"] = evolved,
        }).Leader is { } leader ? (leader.evolvedCount, leader.Level) : null;
    }

    private static Dictionary<string, object?> RoundTrip(Dictionary<string, object?> table)
    {
        var wire = Netplay.Client.Wire;
        return wire.Unpack(wire.Pack(table));
    }
}
