/*
 * Pins down how the player's collections treat duplicate ids, counts at their limits and ids
 * without a record. xUnit builds a new instance of the class for each test, so each one starts
 * with its own empty TestGame, and Dispose ends it. Tests that work on GameData.Instance rely on
 * _game even where they do not mention it.
 */
using Orvane.Belongings;

namespace Orvane.Tests;

public sealed class BelongingTests : IDisposable
{
    private readonly TestGame _game = TestGame.Empty();

    [Fact]
    public void Adding_an_existing_id_replaces_it_and_moves_it_to_the_end()
    {
        var ships = new ShipBelongings();
        for (var id = 1; id <= 3; id++)
            ships.Add(id);
        var again = new Ship(1);
        ships.Add(again);
        Assert.Equal([2, 3, 1], ships.Belongings.Select(ship => ship.Id));
        Assert.Same(again, ships.Find(1));
        // Id 0 yields an object but is not stored, so the count below stays at 3.
        Assert.Equal(0, ships.Add(0).Id);
        Assert.Equal(3, ships.Count);
        Assert.True(ships.ContainsAll(Array.Empty<int>()));
        Assert.False(ships.ContainsAll([1, 4]));
    }

    [Fact]
    public void A_counted_item_is_removed_at_zero_and_clamped_at_the_cap()
    {
        var (ember, drop) = (Asset.Load<EvolutiveItemForm>(1)!, Asset.Load<EvolutiveItemForm>(2)!);
        var items = GameData.Instance.EvolutiveItems;
        items.AddCount(ember, 5);
        items.Remove(ember, 2);
        Assert.Equal(3, items.GetCount(ember));
        items.Remove(ember, 3);
        Assert.False(items.Contains(ember));
        // Removing from an item that is already gone must do nothing rather than throw.
        items.Remove(ember, 1);

        // A count of 0 makes the item known to Contains but keeps it out of Belongings.
        items.Add(drop, 0);
        Assert.True(items.Contains(drop));
        Assert.Empty(items.Belongings);
        items.Add(drop, 1005);
        items.AddCount(drop, 1);
        Assert.Equal(999, new EvolutiveItem { Id = 2 }.BelongingCount);
    }

    [Fact]
    public void Adding_a_huge_amount_does_not_overflow()
    {
        var (data, ember) = (GameData.Instance, Asset.Load<EvolutiveItemForm>(1)!);
        data.EvolutiveItems.AddCount(ember, 5);
        Assert.False(data.ReceivableEvolutiveItem(1, int.MaxValue));
        data.EvolutiveItems.AddCount(ember, int.MaxValue);
        // Tickets differ from items here: adding int.MaxValue to 5 leaves the 5 as it was, while
        // the item count stops at 999.
        data.AddGachaTicket(GachaTicket.Type.HighRareLimited, 5);
        data.AddGachaTicket(GachaTicket.Type.HighRareLimited, int.MaxValue);
        Assert.Equal((999, 5), (data.EvolutiveItems.GetCount(ember), data.GetGachaTicketCount(GachaTicket.Type.HighRareLimited)));
    }

    [Fact]
    public void Entries_without_a_record_are_removed()
    {
        var quests = new QuestBelongings();
        foreach (var id in new[] { 77, 1, 78 })
            quests.Add(id);
        quests.RemoveDirty();
        Assert.Equal([1], quests.Belongings.Select(quest => quest.Id));
    }

    public void Dispose() => _game.Dispose();
}
