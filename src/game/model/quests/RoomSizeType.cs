namespace Orvane;

/// <summary>How many play in a room.</summary>
public enum RoomSizeType
{
    None = 0,
    Player2 = 1,
    Player3 = 2,
}
