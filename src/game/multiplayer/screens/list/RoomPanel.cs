using Orvane.Rooms;

namespace Orvane.RoomSelects;

/// <summary>A row of the nearby room list.</summary>
public sealed class RoomPanel : RoomRow
{
    private readonly GameObject _roomTypePrivate = null!;

    public ListedRoom RoomInfo { get; private set; } = null!;
    public bool IsPrivate => RoomProperty.IsPrivateRoom(RoomInfo.Properties);

    public void Set(ListedRoom roomInfo, Action<RoomPanel> onPress)
    {
        RoomInfo = roomInfo;
        var room = new RoomProperty(roomInfo.Properties);
        SetHost(room.Id, room.Name, room.Rank, room.Leader);
        SetSeats(room.RoomSizeType, roomInfo.PlayerCount, roomInfo.MaxPlayers);
        _roomTypePrivate.ActiveSelf = IsPrivate;
        Object.Get<Button>()!.Press.Add(() => onPress(this));
    }
}
