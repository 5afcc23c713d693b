using System.Text.Json.Nodes;

namespace Orvane.Tests;

/// <summary>
/// Chapter 1 costs 3 action points and pays up to 240 coins. Its stars need 85, 70 and 55 seconds and pay 1, 1 and 2 diamonds; its first
/// clear pays 1. The clock starts on Wednesday, April 1.
/// </summary>
public sealed class BattleTests : IDisposable
{
    private readonly ServerFixture _fixture = new(records: ServerFixture.Content);

    public BattleTests() => _fixture.Get("/chapters/add", new { chapters = (int[])[1, 20001, 30001, 60011, 70001, 130001] });

    private Player Player => _fixture.Player;

    [Fact]
    public void A_win_is_rewarded_once()
    {
        var result = Result("""
            {"exp": 60, "normal_coin": 300, "parties": [{"party_id": 1, "level": 1, "exp": 7}],
             "friend": {"id": "neighbour-1", "followable": true},
             "reward_items": {"5": [{"item_id": 3, "cnt": 1}], "6": [{"treasure_id": 1, "rarity": 2}], "8": [{"piece_id": 1}]}}
            """, seconds: 80);
        _fixture.Refuses("/battles/result", result);
        _fixture.Get("/battles/start", Start());
        Assert.Equal(17, Player.User.Stamina);
        _fixture.Get("/battles/result", result);
        _fixture.Refuses("/battles/result", result);

        Assert.Equal((300, 2, 10, 2), (Player.User.NormalCoin, Player.User.PricedCoin, Player.User.DuvereCoin, Player.User.Rank));
        Assert.Equal((2, 7), (Player.OwnedUnit(1).Level, Player.OwnedUnit(1).Experience));
        Assert.Equal([2, 1002, 2002], Player.Chapters.TakeLast(3).Select(chapter => chapter.ChapterId));
        Assert.Equal([1], Player.Slates[0].PieceIds);
        Assert.Equal((2, 3), (Player.TreasurePowers[0].Treasures[1], Player.EvolutiveItems.Single().ItemId));
    }

    [Fact]
    public void A_treasure_keeps_its_best_rarity()
    {
        foreach (var rarity in (int[])[2, 3, 1])
            Win(Result($$$"""{"reward_items": {"6": [{"treasure_id": 1, "rarity": {{{rarity}}}}]}}"""));
        Assert.Equal(3, Player.TreasurePowers[0].Treasures[1]);
    }

    [Fact]
    public void Each_star_is_paid_once_by_the_reported_time()
    {
        foreach (var (seconds, diamonds) in new[] { (86, 1), (85, 2), (99, 2), (85, 2), (55, 5), (30, 5) })
        {
            Win(Result(seconds: seconds));
            Assert.Equal(diamonds, Player.User.PricedCoin);
        }
    }

    [Fact]
    public void Claimed_progress_and_bonuses_are_ignored()
    {
        _fixture.Get("/battles/start", Start().With("""{"chapter": {"chapter_id": 1, "complete_count": 7, "star_count": 3}}"""));
        _fixture.Get("/battles/result", Result("""
            {"duvere_coin": 100, "chapters": [{"chapter_id": 75, "complete_count": 1}, {"chapter_id": 1, "star_count": 3}],
             "reward_items": {"4": [], "11": [], "10": [{"ship_id": 2}], "12": [{"treasure_power_id": 5}],
                              "14": [{"form_type_id": 6, "form_id": 30, "amount": 1, "description": ""}]}}
            """));
        Assert.Equal((1, 0, null), (Player.FindChapter(1)!.CompleteCount, Player.FindChapter(1)!.StarCount, Player.FindChapter(75)));
        Assert.Equal((1, 0), (Player.User.PricedCoin, Player.User.DuvereCoin));
        Assert.Equal((1, 1, 0), (Player.Ships.Count, Player.TreasurePowers.Count, Player.Presents.Count));
    }

    [Fact]
    public void A_key_chapter_takes_its_own_key()
    {
        _fixture.Change(player => player.AddItem(ItemType.SpecialQuestItem, 1, 1));
        var start = Start(20001, stamina: 0).With("""{"consume_item_type": 1, "consume_item_id": 1, "consume_item_count": 1}""");
        _fixture.Refuses("/battles/start", start);
        _fixture.Change(player => player.AddItem(ItemType.SpecialQuestItem, 4, 1));
        _fixture.Get("/battles/start", start);
        Assert.Equal(1, Player.Items.Single().ItemId);
    }

    /// <summary>The running quest is open from the 5th to the 12th, the advent from Monday to Wednesday, the weekly on Monday.</summary>
    [Theory]
    [InlineData(60011, 2, 1, false)]
    [InlineData(60011, 2, 4, true)]
    [InlineData(60011, 2, 13, true)]
    [InlineData(60011, 2, 14, false)]
    [InlineData(70001, 6, 1, true)]
    [InlineData(70001, 6, 3, false)]
    [InlineData(30001, 5, 6, true)]
    [InlineData(30001, 5, 9, false)]
    public void A_battle_starts_only_while_its_quest_is_open_in_some_time_zone(int chapter, int stamina, int day, bool isOpen)
    {
        _fixture.Clock.Now += TimeSpan.FromDays(day - 1);
        Assert.Equal(isOpen, _fixture.Send(("/battles/start", Start(chapter, stamina))).Status == 200);
    }

    [Fact]
    public void A_battle_can_be_resumed_and_won_after_its_quest_has_ended()
    {
        _fixture.Get("/battles/start", Start(70001, stamina: 6));
        _fixture.Clock.Now += TimeSpan.FromDays(2);
        _fixture.Get("/battles/start", Start(70001, stamina: 0, isRestore: true));
        _fixture.Refuses("/battles/result", Result("""{"reward_items": {"15": [{"party_id": 6}, {"party_id": 6}]}}""", 70001));
        _fixture.Get("/battles/result", Result("""{"reward_items": {"15": [{"party_id": 6}]}}""", 70001));
        Assert.Equal((6, 1), (Player.Presents.Single().FormId, Player.FindChapter(70001)!.AdventGainCount));
    }

    [Fact]
    public void A_battle_that_has_ended_cannot_be_resumed()
    {
        var resume = Start(stamina: 0, isRestore: true);
        _fixture.Get("/battles/start", Start());
        _fixture.Get("/battles/start", resume);
        _fixture.Get("/battles/retire", new { chapter = new { chapter_id = 1 } });
        _fixture.Refuses("/battles/start", resume);
        Assert.Equal(17, Player.User.Stamina);
    }

    /// <summary>The coin campaign runs on Saturdays.</summary>
    [Theory]
    [InlineData(0, 0, false)]
    [InlineData(0, 3, true)]
    [InlineData(3, 2, true)]
    [InlineData(3, -1, true)]
    [InlineData(4, 0, false)]
    public void Doubled_coins_need_a_campaign_during_the_battle(int daysUntilStart, int daysUntilWin, bool isAccepted)
    {
        _fixture.Clock.Now += TimeSpan.FromDays(daysUntilStart);
        _fixture.Get("/battles/start", Start());
        _fixture.Clock.Now += TimeSpan.FromDays(daysUntilWin);
        Assert.Equal(isAccepted, _fixture.Send(("/battles/result", Result("""{"normal_coin": 718}"""))).Status == 200);
    }

    [Fact]
    public void Challenge_prizes_follow_the_stored_points()
    {
        _fixture.Clock.Now += TimeSpan.FromDays(9);
        foreach (var (points, presents) in new[] { (299, 1), (0, 1), (300, 2), (2500, 6) })
        {
            Win(WithPoints(points), 130001, stamina: 4);
            Assert.Equal(presents, Player.Presents.Count);
        }
        _fixture.Get("/battles/start", Start(130001, stamina: 4));
        _fixture.Refuses("/battles/result", WithPoints(120_000));

        static JsonObject WithPoints(int points) => Result($$"""{"chapter": {"chapter_id": 130001, "current_point": {{points}} } }""");
    }

    [Fact]
    public void A_guest_pays_nothing_and_gets_drops_but_no_progress()
    {
        _fixture.Get("/battles/start", Start(2, stamina: 0, isMaster: false));
        _fixture.Refuses("/battles/result", Result("""{"reward_items": {"6": [{"treasure_id": 1, "rarity": 1}]}}""", 2));
        _fixture.Get("/battles/result", Result("""
            {"battle_mode": 1, "is_master": true, "reward_items": {"1": [], "5": [{"item_id": 3, "cnt": 1}]}}
            """, 2, seconds: 10));
        Assert.Equal((20, 50, 0), (Player.User.Stamina, Player.User.DuvereCoin, Player.User.PricedCoin));
        Assert.Equal((1, null), (Player.EvolutiveItems.Count, Player.FindChapter(2)));
    }

    [Fact]
    public void A_helper_is_priced_by_the_stored_follows()
    {
        Win(Result("""{"friend": {"id": "neighbour-1", "followable": false}}"""));
        Assert.Equal((10, true), (Player.User.DuvereCoin, Player.IsOutOfStep));
    }

    [Fact]
    public void A_players_cat_earns_points_for_its_owner()
    {
        var borrower = _fixture.Device;
        _fixture.SignUp();
        _fixture.Device = borrower;
        Win(Result($$"""{"friend": {"id": "{{_fixture.Server.Players[1].User.Id}}", "followable": true} }"""));
        Assert.Equal((1, 10), (_fixture.Server.Players[1].HelpedCount, _fixture.Server.Players[1].HelpedCoin));
    }

    [Fact]
    public void A_helper_who_does_not_exist_is_neither_paid_nor_remembered()
    {
        Win(Result("""{"friend": {"id": "nobody", "followable": true}}"""));
        Assert.Equal((1, 0, 0), (Player.FindChapter(1)!.CompleteCount, Player.User.DuvereCoin, Player.HelpedAt.Count));
    }

    public void Dispose() => _fixture.Dispose();

    internal static JsonObject Start(int chapter = 1, int stamina = 3, bool isMaster = true, bool isRestore = false) => new()
    {
        ["chapter"] = new JsonObject { ["chapter_id"] = chapter },
        ["ship_id"] = 1,
        ["is_master"] = isMaster,
        ["is_restore"] = isRestore,
        ["consume_stamina"] = stamina,
    };

    /// <summary>A result, written as its differences from one that brings nothing.</summary>
    internal static JsonObject Result(string differences = "{}", int chapter = 1, int seconds = 999) =>
        new JsonObject { ["chapter"] = new JsonObject { ["chapter_id"] = chapter, ["recent_time"] = seconds } }
            .With("""{"exp": 0, "normal_coin": 0, "reward_items": {}, "parties": [], "chapters": [], "battle_mode": 0}""")
            .With(differences);

    private void Win(JsonObject result, int chapter = 1, int stamina = 3)
    {
        _fixture.Get("/battles/start", Start(chapter, stamina));
        _fixture.Get("/battles/result", result);
    }
}
