namespace Orvane;

public enum RoomType
{
    Open = 0,

    /// <summary>Listed, but joining requires the password.</summary>
    Private = 1,

    /// <summary>Joined only through a link.</summary>
    Close = 2,
}

public enum RoomSizeType
{
    None = 0,
    Player2 = 1,
    Player3 = 2,
}

public enum EnterRoomType
{
    Create = 0,
    Join = 1,
    CreateOrJoin = 2,
    CreateLineRoom = 3,
    CreateTwitterRoom = 4,
}
