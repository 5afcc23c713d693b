/*
 * Covers a chapter's record of clears, the stars, AP and coins that its form works out, and the
 * lookups of the chapter collection. Each test has a fresh empty game, since chapters and
 * campaigns are held in GameData.Instance. Chapter objects carry the player's progress, while
 * ChapterForm holds the content, so tests of costs and limits need only the form.
 */
namespace Orvane.Tests;

public sealed class ChapterTests : IDisposable
{
    private readonly TestGame _game = TestGame.Empty();

    [Fact]
    public void Clears_update_the_best_previous_and_recent_times()
    {
        var chapter = GameData.Instance.Chapters.Add(1);
        // Complete returns whether the time is a new best. The earlier best of -1 means that there
        // was none, and 80 seconds lies between the limits 85 and 70, which gives one star.
        Assert.True(chapter.Complete(80));
        Assert.Equal((80, -1, 1, 0), (chapter.BestTime, chapter.previousBestTime, chapter.StarCount, chapter.PreviousStarCount));
        Assert.True(chapter.IsCompletePrevious());
        Assert.True(chapter.isCompletePreviousStage());
        Assert.False(chapter.Complete(90));
        // A time of 0 counts as a clear and becomes the recent time, but it is not accepted as a
        // best time although it is lower than 80.
        Assert.False(chapter.Complete(0));
        Assert.Equal((80, 80, 0, 3), (chapter.BestTime, chapter.previousBestTime, chapter.RecentTime, chapter.CompleteCount));
        Assert.True(chapter.Complete(55));
        Assert.True(chapter.IsFullComplete());
    }

    /// <summary>The chapter's time limits are 130, 85, 70 and 55 seconds; the first is unused.</summary>
    [Theory]
    [InlineData(500, 0)]
    [InlineData(85.01f, 0)]
    [InlineData(85, 1)]
    [InlineData(70, 2)]
    [InlineData(55.5f, 2)]
    [InlineData(55, 3)]
    [InlineData(1, 3)]
    public void A_clear_time_equal_to_the_limit_earns_the_star(float seconds, int stars)
    {
        Assert.Equal(stars, Asset.Load<ChapterForm>(1)!.CalculateStarCount(seconds));
    }

    [Fact]
    public void A_chapter_round_trips_through_its_parameters()
    {
        var chapter = new Chapter(3);
        chapter.Complete(60);
        chapter.Continue();
        var data = chapter.CreateParameter();
        // A new field in the parameters changes this number, so it has to be raised on purpose.
        Assert.Equal(11, data.Count);
        var copy = new Chapter(data.ToDictionary(pair => pair.Key, pair => (object?)pair.Value));
        // Compares what both chapters write, so only state that is part of the parameters is
        // covered.
        Assert.Equal(data, copy.CreateParameter());
    }

    [Fact]
    public void A_campaign_halves_the_AP_and_doubles_the_coins()
    {
        var chapter = Asset.Load<ChapterForm>(1)!;
        Assert.Equal(3, chapter.ConsumeAp);
        // The coins vary within a range, and three stars raise both of its ends by half.
        Assert.InRange(chapter.CalculateNormalCoin(0), 200, 239);
        Assert.InRange(chapter.CalculateNormalCoin(3), 300, 359);
        // The form was loaded before the campaigns were set, so its cost and coins have to be
        // worked out anew at each call.
        GameData.Instance.timeCampaigns = [UnitTests.Campaign(TimeCampaignType.ApHalf), UnitTests.Campaign(TimeCampaignType.CoinReward)];
        // Half of 3 is 1.5, which becomes 2 and not 1.
        Assert.Equal(2, chapter.ConsumeAp);
        // The upper end is twice 239, so the varied amount is doubled.
        Assert.InRange(chapter.CalculateNormalCoin(0), 400, 478);
    }

    [Fact]
    public void The_tutorial_chapter_has_a_fixed_deck_and_ship()
    {
        var tutorial = Asset.Load<ChapterForm>(9001)!;
        Assert.Equal(
            [(1, 5), (7, 5), (33, 5), (24, 5), (40, 5)], tutorial.CreateDeckFromConstant().Select(party => (party.Id, party.Level)));
        Assert.Equal(1, tutorial.constantShip!.Id);
        Assert.Equal(QuestType.Others, tutorial.Quest!.QuestType);
    }

    [Fact]
    public void Chapters_are_grouped_by_quest_type_and_worlds_are_sorted_by_id()
    {
        var chapters = GameData.Instance.Chapters;
        chapters.Set([new Chapter(16), new Chapter(4711), new Chapter(9001), new Chapter(1)]);
        // Keeps the order given to Set. Chapter 9001 is missing because its quest is of type
        // Others.
        Assert.Equal([16, 1], chapters.FindForms(QuestType.Normal).Select(form => form.id));
        Assert.Equal([1, 2], chapters.GetNormalWorlds().Select(world => world.id));
        // Follows the player's chapters, so world 2 of chapter 16 comes first, while
        // GetNormalWorlds sorts by id.
        Assert.Equal([2, 1], chapters.GetBelongingWorlds(QuestType.Normal).Select(world => world.id));
        Assert.Equal([9], chapters.GetEventWorlds().Select(world => world.id));
        Assert.Empty(chapters.Find(QuestType.Advent));
        // Adding a known chapter this way moves it to the end, whereas Add below returns the one
        // already held.
        chapters.AddForce(new Chapter(16));
        Assert.Equal([1, 16], chapters.FindForms(QuestType.Normal).Select(form => form.id));
        var known = chapters.Find(1);
        Assert.Same(known, chapters.Add(1));
    }

    public void Dispose() => _game.Dispose();
}
