namespace Orvane.Tests;

public sealed class DeckTests : IDisposable
{
    private readonly TestGame _game = TestGame.Empty();

    [Fact]
    public void Parsing_decks_ignores_unowned_units_and_indexes_out_of_range()
    {
        var parties = GameData.Instance.Parties;
        var seven = parties.Add(Asset.Load<PartyForm>(7)!);
        parties.Deck[2][4] = seven;
        parties.Deck.Parse([Data(2, 7, -1, 9), Data(6, 7), Data(-1, 7), Data(3, 7, 7, 7, 7, 7, 7)]);
        Assert.Equal([seven, null, null, null, seven], parties.Deck[2]);
        Assert.Equal(5, parties.Deck[3].Count(party => party == seven));

        static Dictionary<string, object?> Data(int deck, params object?[] ids) =>
            new() { ["deck_id"] = deck, ["party_ids"] = ids.ToList() };
    }

    [Fact]
    public void Empty_slots_are_sent_as_minus_one()
    {
        var request = new Decks.UpdateRequest(1, [new Party(12), null, new Party(5), null, null]).CreateParameters();
        Assert.Equal([12, -1, 5, -1, -1], (List<object>)request["party_ids"]);
    }

    [Fact]
    public void Deck_membership_is_updated_after_clearing_the_cache()
    {
        var deck = new Deck { CurrentId = 5 };
        deck.CurrentId = 6;
        deck.CurrentId = -1;
        Assert.Equal((5, true), (deck.CurrentId, deck.IsEmpty));
        var party = new Party(1);
        Assert.False(deck.Contains(party));
        deck.Current[3] = party;
        deck.ClearCache();
        Assert.True(deck.Contains(party));
        Assert.Equal([party], deck.GetCurrentParties(exceptEmpty: true));
    }

    public void Dispose() => _game.Dispose();
}
