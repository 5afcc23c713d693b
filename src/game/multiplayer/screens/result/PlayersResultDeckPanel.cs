using Orvane.Rooms;
using Orvane.RoomStandBys;

namespace Orvane.MultiResults;

/// <summary>The seats of a room's result, in the order of the battle.</summary>
public sealed class PlayersResultDeckPanel : Component
{
    private readonly Template _pageTemplate = null!;

    private List<MultiResultDeckPage> _playerDecks = [];

    public void Set(BattleParameter battle) => _playerDecks = ListHelper.Fill(
        Object, _pageTemplate, Enumerable.Range(0, battle.sharedProperty!.parties!.Count),
        (MultiResultDeckPage page, int seat) => page.Set(battle, seat), name: seat => $"Seat{seat}");

    public MultiDeckPage? FindMultiDeckPage(RoomPlayer member) => _playerDecks.Find(page => page.Member.Player == member)?.Member;
}
