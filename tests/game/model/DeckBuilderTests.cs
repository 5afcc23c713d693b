using Orvane.RecommendedOrganizations;

namespace Orvane.Tests;

public sealed class DeckBuilderTests
{
    /// <summary>The units have ids 1, 2, 3 … in order of falling strength and the given costs. 0 stands for an empty slot.</summary>
    [Theory]
    [InlineData(ImportanceType.Strength, new[] { 1200, 900, 800, 700, 600, 250 }, new[] { 1, 2, 3, 4, 5 })]
    [InlineData(ImportanceType.Cost, new[] { 1200, 1200, 1200 }, new[] { 1, 2, 3, 0, 0 })]
    [InlineData(ImportanceType.Balance, new[] { 1200, 900, 800, 700, 600, 250 }, new[] { 1, 2, 3, 5, 6 })]
    [InlineData(ImportanceType.Balance, new[] { 1200, 900, 800, 700, 400, 450, 250 }, new[] { 1, 2, 3, 6, 7 })]
    [InlineData(ImportanceType.Cost, new[] { 1100, 1200, 1300, 1400, 1500, 2000 }, new[] { 1, 3, 4, 5, 6 })]
    public void The_last_slots_are_capped_one_after_the_other(ImportanceType importance, int[] costs, int[] expected)
    {
        using var test = TestGame.Empty();
        var units = costs.Select((cost, index) => Unit(index + 1, cost, level: 30 - index));
        var deck = DeckBuilder.GetRecommendParty(units.Reverse(), new RecommendationConfig { importanceType = importance });
        Assert.Equal(expected, deck.Select(party => party?.Id ?? 0));
    }

    [Fact]
    public void An_element_without_units_gives_an_empty_deck()
    {
        using var test = TestGame.Empty();
        var fire = new Party(7);
        Assert.All(DeckBuilder.GetRecommendParty([fire], new RecommendationConfig { elementType = ElementType.Water }), Assert.Null);
        Assert.Same(fire, DeckBuilder.GetRecommendParty([fire], new RecommendationConfig { elementType = ElementType.Fire })[0]);
    }

    private static Party Unit(int id, int cost, int level)
    {
        var party = new Party(id, level);
        typeof(PartySpecForm).GetField(nameof(PartySpecForm.cost))!.SetValue(party.SpecForm, cost);
        typeof(PartySpecForm).GetField(nameof(PartySpecForm.rarity))!.SetValue(party.SpecForm, RarityType.HighRare);
        return party;
    }
}
