using Orvane.RecommendedOrganizations;

namespace Orvane.Tests;

public sealed class DeckBuilderTests
{
    /// <summary>The units have ids 1, 2, 3 … in order of falling strength and the given costs. 0 stands for an empty slot.</summary>
    [Theory]
    [InlineData(ImportanceType.Strength, new[] { 320, 300, 280, 260, 240, 100 }, new[] { 1, 2, 3, 4, 5 })]
    [InlineData(ImportanceType.Cost, new[] { 300, 300, 300 }, new[] { 1, 2, 3, 0, 0 })]
    [InlineData(ImportanceType.Balance, new[] { 320, 300, 280, 260, 240, 100 }, new[] { 1, 2, 3, 5, 6 })]
    [InlineData(ImportanceType.Balance, new[] { 320, 300, 280, 260, 125, 128, 100 }, new[] { 1, 2, 3, 6, 7 })]
    [InlineData(ImportanceType.Cost, new[] { 210, 220, 230, 240, 250, 300 }, new[] { 1, 3, 4, 5, 6 })]
    public void The_last_slots_are_capped_one_after_the_other(ImportanceType importance, int[] costs, int[] expected)
    {
        using var test = TestGame.Empty();
        var units = costs.Select((cost, index) => Unit(index + 1, cost, level: 30 - index));
        var deck = DeckBuilder.GetRecommendParty(units.Reverse(), new RecommendationConfig { importanceType = importance });
        Assert.Equal(expected, deck.Select(party => party?.Id ?? 0));
    }

    [Theory]
    [InlineData("twenty-units")]
    [InlineData("late")]
    public void Each_goal_builds_a_team_that_is_clearly_cheaper_than_the_last(string player)
    {
        using var test = StartAt.Title(player);
        var costs = new[] { ImportanceType.Strength, ImportanceType.Balance, ImportanceType.Cost }
            .Select(goal => new RecommendationConfig { importanceType = goal })
            .Select(config => DeckBuilder.GetRecommendParty(GameData.Instance.Parties.Belongings, config).Sum(party => party!.SpecForm.cost))
            .ToArray();
        Assert.True(costs[1] < 0.9 * costs[0] && costs[2] < 0.9 * costs[1], string.Join(" ", costs));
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
