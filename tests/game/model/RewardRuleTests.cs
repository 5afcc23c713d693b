using Orvane.Stages;

namespace Orvane.Tests;

/// <summary>Small rules that decide what the player wins and which quests are open.</summary>
public sealed class RewardRuleTests : IDisposable
{
    private const int Rolls = 4000;

    private readonly TestGame _game = TestGame.With(TestContent.Of(
        ("records/QuestForm.1.json", """{ "id": 1, "_questType": "Weekly", "_stages": [1] }"""),
        ("records/StageForm.1.json", """{ "id": 1, "kind": "WeeklyWorld", "_quest": 1, "_stages": [11] }"""),
        ("records/StageForm.11.json", """{ "id": 11, "kind": "NormalArea", "_parentStage": 1, "_chapters": [1] }"""),
        ("records/ChapterForm.1.json", """
            { "id": 1, "kind": "Weekly", "_parentStage": 11, "_appearingDays": ["Tuesday"], "_chapterReward": { "_slatePieceRate": 0.2 } }
            """),
        ("records/StageForm.2.json", """{ "id": 2, "kind": "AdventArea" }""")));

    [Fact]
    public void Each_treasure_rarity_drops_at_its_own_rate()
    {
        var status = new DefenseLineStatus { treasureRates = [[0.3f, 0.2f, 0.1f]] };
        var rarities = Enumerable.Range(0, Rolls).Select(_ => new Treasure(1).Choice(status)).ToLookup(rarity => rarity);
        foreach (var (rarity, rate) in new[] { 0.4, 0.3, 0.2, 0.1 }.Index())
            Assert.Equal(rate, (double)rarities[rarity].Count() / Rolls, 0.03);
    }

    [Theory]
    [InlineData(0, 0.8)]
    [InlineData(1, 0.4)]
    [InlineData(2, 0.1)]
    [InlineData(9, 0.1)]
    public void The_advent_drop_rate_falls_with_each_earlier_drop(int earlierDrops, double rate)
    {
        var (area, chapter) = ((AdventArea)Asset.Load<StageForm>(2)!, new Chapter(1));
        chapter.AddAdventUnitCount(earlierDrops);
        Assert.Equal(rate, Enumerable.Range(0, Rolls).Average(_ => area.CanGain(chapter, [0.8f, 0.4f, 0.1f]) ? 1 : 0), 0.03);
    }

    [Fact]
    public void A_slate_campaign_raises_the_drop_rate_by_half()
    {
        var reward = Asset.Load<ChapterForm>(1)!.ChapterReward;
        Assert.Equal(0.2f, reward.SlatePieceRate);
        GameData.Instance.timeCampaigns = [UnitTests.Campaign(TimeCampaignType.SlateReward)];
        Assert.Equal(0.3f, reward.SlatePieceRate, 5);
    }

    [Fact]
    public void A_weekly_world_is_open_only_on_its_weekday()
    {
        var world = Asset.Load<StageForm>(1)!;
        Assert.Equal([7, 14], Enumerable.Range(1, 14).Where(day => world.InDuration(new DateTime(2026, 4, day, 12, 0, 0))));
    }

    [Fact]
    public void A_percent_level_bonus_builds_on_earlier_bonuses_and_rounds_up()
    {
        var form = FakeBattle.Record<PartyLevelBonusForm>("""
            { "id": 1, "_bonuses": [
              { "_level": 5, "_bonusType": "Life", "_boostType": "Plain", "_boost": 101 },
              { "_level": 10, "_bonusType": "Life", "_boostType": "Percent", "_boost": 10 },
              { "_level": 10, "_bonusType": "CombatVelocity", "_boostType": "Percent", "_boost": 25 },
              { "_level": 11, "_bonusType": "Life", "_boostType": "Percent", "_boost": 50 }] }
            """);
        var status = new PartyStatus { life = 1000, combatVelocity = 2 };
        form.Calculate(status, level: 10);
        Assert.Equal((1212, 2.5f), (status.life, status.combatVelocity));
    }

    public void Dispose() => _game.Dispose();
}
