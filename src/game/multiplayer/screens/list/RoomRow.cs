namespace Orvane;

/// <summary>What the rows of the nearby room list and of the room search have in common: the host and the seats.</summary>
public abstract class RoomRow : Component
{
    private static readonly Color FreeSeatColor = Color.White.WithAlpha(0.25f);

    private readonly UnitTile _partyIcon = null!;
    private readonly Text _titleText = null!;
    private readonly Text _rankText = null!;
    private readonly GameObject _followIcon = null!;
    private readonly Picture[] _seats = null!;
    private readonly Text _roomSize = null!;

    protected void SetHost(string userId, string name, int rank, Party? leader)
    {
        _titleText.Content = name;
        _rankText.Content = UIHelper.Format(_rankText.Content, rank);
        _partyIcon.Set(leader);
        var isFollow = GameData.Instance.Followings.Find(userId) is { mutualFollow: true };
        _followIcon.ActiveSelf = isFollow;
        if (isFollow)
            Object.Index = 0;
    }

    protected void SetSeats(RoomSizeType size, int taken, int limit)
    {
        _roomSize.Content = $"{taken}/{limit}";
        _seats[2].Object.ActiveSelf = size != RoomSizeType.Player2;
        foreach (var (index, seat) in _seats.Index())
            seat.Color = index < taken ? Color.White : FreeSeatColor;
    }
}
