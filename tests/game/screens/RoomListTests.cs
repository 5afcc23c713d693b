using Orvane.Rooms;
using Orvane.RoomSelects;

namespace Orvane.Tests;

public sealed class RoomListTests
{
    [Fact]
    public void The_five_nearest_rooms_come_nearest_first()
    {
        ListedRoom[] rooms =
        [
            new("no position", [], 1, 2, true),
            At("fifth", 35, 144), At("second", 33, 139), At("sixth", 29, 139),
            At("first", 35, 140), At("fourth", 38, 142), At("third", 35, 136),
        ];
        Assert.Equal(["first", "second", "third", "fourth", "fifth"], RoomSelect.FindNearest(rooms, 35, 139).Select(room => room.Name));

        static ListedRoom At(string name, float latitude, float longitude) =>
            new(name, new(new RoomProperty { Latitude = latitude, Longitude = longitude }.GetProperties()), 1, 2, true);
    }
}
