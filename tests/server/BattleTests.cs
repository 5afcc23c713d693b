namespace Orvane.Tests;

public sealed class BattleTests
{
    // The chapter pays a diamond for the first clear; the world above it pays for stars.
    private static readonly Records TestRecords = new Records()
        .Add("ChapterForm",
            GrowthTests.List(
            """
            {"id": 1, "_parentStage": 101, "maxNormalCoin": 100, "_playerExp": 70, "_unitExp": 60, "_chapterReward": {"firstComplete": 1}}
            """,
            """{"id": 2}"""))
        .Add("StageForm", GrowthTests.List(
            """{"id": 101, "_parentStage": 1, "_quest": 1}""",
            """{"id": 1, "_quest": 1, "_chapterReward": {"bronzeComplete": 2, "silverComplete": 4, "stageComplete": 10}}"""))
        .Add("RankForm", GrowthTests.List(
            """{"id": 1, "_experienceForRankingUp": 60, "_maxStamina": 20}""",
            """{"id": 2, "_experienceForRankingUp": 93, "_maxStamina": 21}"""));

    [Fact]
    public void A_win_is_rewarded_once()
    {
        using var fixture = new ServerFixture(records: TestRecords);
        fixture.Refuses("/battles/result", Result());
        fixture.Get("/battles/start", Start());
        Assert.Equal(15, fixture.Player.User.Stamina);
        fixture.Get("/battles/result", Result());
        fixture.Refuses("/battles/result", Result());

        var player = fixture.Player;
        Assert.Equal((90, 3), (player.User.NormalCoin, player.User.PricedCoin));
        Assert.Equal((2, 10, 21, 36), (player.User.Rank, player.User.Exp, player.User.MaxStamina, player.User.Stamina));
        Assert.Equal((2, 7), (player.OwnedUnit(7).Level, player.OwnedUnit(7).Experience));
        Assert.Equal([1, 2], player.Chapters.Select(chapter => chapter.ChapterId));
        Assert.Equal([3], player.Slates[0].PieceIds);
        Assert.Equal(2, player.TreasurePowers[0].Treasures[1]);
        Assert.Equal((1, 20, 20), (player.HelpedAt.Count, player.User.DailyHelpedCoin, player.User.DuvereCoin));

        // First-time bonuses are not paid again.
        fixture.Get("/battles/start", Start());
        fixture.Get("/battles/result", Result());
        Assert.Equal((3, 20), (fixture.Player.User.PricedCoin, fixture.Player.User.DuvereCoin));
    }

    [Fact]
    public void The_second_star_is_paid_once()
    {
        using var fixture = new ServerFixture(records: TestRecords);
        foreach (var (stars, diamonds) in new[] { (1, 3), (2, 7), (2, 7) })
        {
            fixture.Get("/battles/start", Start());
            fixture.Get("/battles/result", Result(stars: stars));
            Assert.Equal(diamonds, fixture.Player.User.PricedCoin);
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Bonuses_follow_the_stored_chapter_and_not_the_claims(bool reportsChapter)
    {
        using var fixture = new ServerFixture(records: TestRecords);
        for (var i = 0; i < 2; i++)
        {
            fixture.Get("/battles/start", Start());
            fixture.Get("/battles/result", Result(stars: 0, complete: reportsChapter ? 0 : null));
            Assert.Equal(1, fixture.Player.User.PricedCoin);
        }
        Assert.Equal(2, fixture.Player.Chapters[0].CompleteCount);
    }

    [Fact]
    public void Reporting_fewer_stars_does_not_make_their_bonuses_payable_again()
    {
        using var fixture = new ServerFixture(records: TestRecords);
        foreach (var stars in new[] { 1, 0, 1 })
        {
            fixture.Get("/battles/start", Start());
            fixture.Get("/battles/result", Result(stars: stars, complete: stars));
            Assert.Equal(3, fixture.Player.User.PricedCoin);
        }
    }

    [Fact]
    public void A_battle_that_has_ended_cannot_be_resumed()
    {
        using var fixture = new ServerFixture(records: TestRecords);
        var resume = Start(stamina: 0, isRestore: true, item: 1);
        fixture.Get("/battles/start", Start());
        fixture.Get("/battles/start", resume);                                                 // a resume costs no stamina or items
        fixture.Get("/battles/retire", new { chapter = Chapter(challenging: 1), battle_mode = 0, is_master = true });
        fixture.Refuses("/battles/start", resume);
        Assert.Equal(15, fixture.Player.User.Stamina);
    }

    [Fact]
    public void A_guest_pays_nothing_and_keeps_their_own_chapter_record()
    {
        using var fixture = new ServerFixture(records: TestRecords);
        fixture.Change(player => player.AddChapter(1));
        fixture.Get("/battles/start", Start(stamina: 0, isMaster: false, item: 1, challenging: 9));
        fixture.Get("/battles/result", Result(isMaster: false));
        Assert.Equal((2, 41), (fixture.Player.User.Rank, fixture.Player.User.Stamina));
        var own = Assert.Single(fixture.Player.Chapters);
        Assert.Equal((0, 0, 45), (own.ChallengingCount, own.CompleteCount, own.CurrentPoint));
    }

    /// <param name="item">Used as the type, id and count of the item paid in addition to stamina.</param>
    internal static object Start(int stamina = 5, bool isMaster = true, bool isRestore = false, int item = 0, int challenging = 1) => new
    {
        chapter = Chapter(challenging: challenging),
        ship_id = 1,
        is_master = isMaster,
        is_restore = isRestore,
        consume_stamina = stamina,
        consume_item_type = item,
        consume_item_id = item,
        consume_item_count = item,
        quest_id = 1,
    };

    private static object Chapter(int id = 1, int challenging = 0, int complete = 0, int stars = 0) => new
    {
        chapter_id = id,
        star_count = stars,
        previous_star_count = 0,
        best_time = complete > 0 ? 61.5 : -1,
        previous_best_time = -1,
        recent_time = -1,
        challenging_count = challenging,
        complete_count = complete,
        continue_count = 0,
        restore_count = 0,
        advent_gain_count = 0,
        current_point = complete * 45,
    };

    /// <param name="complete">The reported number of clears, or null to leave the chapter out of the changed ones.</param>
    internal static object Result(bool isMaster = true, int exp = 70, int levels = 1, int stars = 1, int? complete = 1) => new
    {
        exp,
        normal_coin = 90,
        duvere_coin = 0,
        reward_items = new Dictionary<string, object[]>
        {
            ["1"] = [],
            [stars > 1 ? "3" : "2"] = [],
            ["6"] = [new { treasure_id = 1, treasure_power_id = 1, rarity = 2 }],
            ["8"] = [new { piece_id = 3, slate_id = 1 }],
        },
        parties = new[] { new { party_id = 7, level = levels, exp = 7 } },
        chapters = complete is { } clears ? new[] { Chapter(2), Chapter(challenging: 1, complete: clears, stars: stars) } : [],
        chapter_id = 1,
        friend = new { id = "neighbour-1", party_id = 7, followable = false },
        chapter = Chapter(challenging: 1, complete: 1, stars: stars),
        battle_mode = 0,
        is_master = isMaster,
    };
}
