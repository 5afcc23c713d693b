using Orvane.Rooms;

namespace Orvane.RoomStandBys;

/// <summary>The seats of the stand-by room. Members fill them in id order, which is also their order in the battle.</summary>
public sealed class PlayersDeckPanel : Component
{
    private readonly Template _pageTemplate = null!;

    private List<MultiDeckPage> _playerDecks = [];

    public void Create(int seatCount) => _playerDecks = ListHelper.Fill(
        Object, _pageTemplate, Enumerable.Range(0, seatCount), (MultiDeckPage page, int seat) => page.Initialize(seat, seatCount),
        name: seat => $"Seat{seat}");

    public void Set(RoomPlayer[] members)
    {
        foreach (var (seat, page) in _playerDecks.Index())
            page.Set(members.ElementAtOrDefault(seat));
    }

    public MultiDeckPage? FindMultiDeckPage(RoomPlayer member) => _playerDecks.Find(page => page.Player == member);

    public Party[] GetParties() => [.. _playerDecks.SelectMany(page => page.GetParties())];
}
