/*
 * Creates a room with a secret and an ordinary property, then compares what a joined guest
 * receives: the topic must be there and the secret's key must not.
 */
namespace Orvane.Tests;

public sealed class PrivateRoomTests() : RoomTest(() => TestGame.Empty())
{
    [Fact]
    public void The_password_is_not_published_with_the_room()
    {
        var (host, guest) = (AddPlayer(), AddPlayer());
        host.Create("room", new() { [RoomProperty.KeySecret] = "1234", ["topic"] = "naps" });
        guest.Join("room");
        var properties = guest.Do(() => Netplay.Client.Room!.Properties);
        Assert.Equal((true, false), (properties.ContainsKey("topic"), properties.ContainsKey(RoomProperty.KeySecret)));
    }
}
