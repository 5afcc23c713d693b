using System.Text.Json;
using System.Text.Json.Nodes;

namespace Orvane.Tests;

/// <summary>Impossible requests, and the honest ones that look most like them, against the game's real records.</summary>
public sealed class ValidationTests : IDisposable
{
    private readonly ServerFixture _fixture = new(records: ServerFixture.Content);

    /// <summary>A player in a battle, whose two-star cat 1 has 50 of the 53 experience that level 2 takes.</summary>
    public ValidationTests()
    {
        _fixture.Change(player =>
        {
            (player.User.NormalCoin, player.User.PricedCoin) = (5000, 50);
            player.OwnedUnit(1).Experience = 50;
            player.AddChapter(1);
            player.AddItem(ItemType.LimitOver, 1, 1);
            player.AddItem(ItemType.LimitOver, 2, 1);
        });
        _fixture.Get("/battles/start", BattleTests.Start());
    }

    [Theory]
    [InlineData("/parties/power_up", """{"party_id": 1, "cost": 5000, "level": 2147483647}""")]
    [InlineData("/parties/power_up", """{"party_id": 1, "cost": 4, "level": 1}""")]
    [InlineData("/parties/power_up", """{"party_id": 1, "cost": 1, "level": 1}""")]
    [InlineData("/parties/limit_over", """{"party_id": 1, "consume_item_id": 2}""")]
    [InlineData("/parties/debug_add", """{"party_id": 999999}""")]
    [InlineData("/decks/update", """{"deck_id": 0, "party_ids": [1, 7, 1, -1, -1]}""")]
    [InlineData("/ships/add", """{"ships": [999999]}""")]
    [InlineData("/slates/add", """{"slates": [999999]}""")]
    [InlineData("/chapters/add", """{"chapters": [999999]}""")]
    [InlineData("/chapters/add", """{"chapters": [2]}""")]
    [InlineData("/missions/add_next", """{"next_missions": [999999]}""")]
    [InlineData("/presents/add", """{"form_type_id": 6, "form_id": 30, "amount": 1, "description": ""}""")]
    [InlineData("/normal_achievements/add", """{"mission_group": 23, "value": -5}""")]
    [InlineData("/daily_achievements/add", """{"mission_group": 1008, "day": 0, "value": -5}""")]
    [InlineData("/normal_achievements/add", """{"mission_group": 999999, "value": 1}""")]
    [InlineData("/daily_achievements/add", """{"mission_group": 999999, "day": 0, "value": 1}""")]
    [InlineData("/users/change_name", """{"name": "ねこ\nいぬ"}""")]
    [InlineData("/users/change_name", """{"name": "ねこ\u202Eいぬ"}""")]
    [InlineData("/users/change_name", """{"name": "　\u200B"}""")]
    [InlineData("/users/change_name", """{"name": "\u3164\uFE0F"}""")]
    [InlineData("/users/change_name", """{"name": "タマ(島民）"}""")]
    [InlineData("/users/change_name", """{"name": "ロジ（島\u200B民\uFE0F）"}""")]
    [InlineData("/battles/continue", """{"consume_priced_coin": 0, "chapter": {"chapter_id": 1}, "is_master": true}""")]
    [InlineData("/battles/retire", """{"chapter": {"chapter_id": 1, "continue_count": -1}}""")]
    [InlineData("/battles/start", """{"chapter": {"chapter_id": 999999}}""")]
    [InlineData("/battles/start", """{"chapter": {"chapter_id": 2}}""")]
    [InlineData("/battles/start", """{"consume_stamina": 1}""")]
    [InlineData("/battles/start", """{"consume_stamina": 4}""")]
    [InlineData("/battles/result", """{"exp": -1000}""")]
    [InlineData("/battles/result", """{"exp": 2147483647}""")]
    [InlineData("/battles/result", """{"normal_coin": 361}""")]
    [InlineData("/battles/result", """{"parties": [{"party_id": 1, "level": 2147483647, "exp": 0}]}""")]
    [InlineData("/battles/result", """{"parties": [{"party_id": 1, "level": 10, "exp": 0}]}""")]
    [InlineData("/battles/result", """{"parties": [{"party_id": 1, "level": 1, "exp": -1000}]}""")]
    [InlineData("/battles/result", """{"parties": [{"party_id": 1, "level": 0, "exp": -10}]}""")]
    [InlineData("/battles/result", """{"parties": [{"party_id": 1, "level": 0, "exp": 100000}]}""")]
    [InlineData("/battles/result", """{"reward_items": {"5": [{"item_id": 1, "cnt": 1}]}}""")]
    [InlineData("/battles/result", """{"reward_items": {"5": [{"item_id": 3, "cnt": 2}]}}""")]
    [InlineData("/battles/result", """{"reward_items": {"7": [{"item_id": 11, "cnt": 1}, {"item_id": 21, "cnt": 1}]}}""")]
    [InlineData("/battles/result", """{"reward_items": {"9": [{"item_id": 1, "cnt": 1}]}}""")]
    [InlineData("/battles/result", """{"reward_items": {"6": [{"treasure_id": 2, "rarity": 1}]}}""")]
    [InlineData("/battles/result", """{"reward_items": {"8": [{"piece_id": 2}]}}""")]
    [InlineData("/battles/result", """{"reward_items": {"15": [{"party_id": 6}]}}""")]
    public void An_impossible_request_is_refused_and_changes_nothing(string path, string parameters)
    {
        var before = JsonSerializer.Serialize(_fixture.Player);
        _fixture.Refuses(path, Parameters(path, parameters));
        Assert.Equal(before, JsonSerializer.Serialize(_fixture.Player));
    }

    [Theory]
    [InlineData("/parties/power_up", """{"party_id": 1, "cost": 3, "level": 1}""")]
    [InlineData("/parties/limit_over", """{"party_id": 1, "consume_item_id": 1}""")]
    [InlineData("/decks/update", """{"deck_id": 0, "party_ids": [1, -1, -1, 7, -1]}""")]
    [InlineData("/battles/start", """{"consume_stamina": 2}""")]
    [InlineData("/users/change_name", """{"name": "🐈‍⬛ねこねこねこねこねこね"}""")]
    [InlineData("/battles/continue", """{"consume_priced_coin": 5, "chapter": {"chapter_id": 1}, "is_master": true}""")]
    [InlineData("/battles/result", """{"exp": 36, "normal_coin": 359}""")]
    [InlineData("/battles/result", """{"parties": [{"party_id": 1, "level": 1, "exp": -33}]}""")]
    [InlineData("/battles/result", """{"reward_items": {"7": [{"item_id": 11, "cnt": 1}, {"item_id": 22, "cnt": 1}]}}""")]
    public void An_honest_request_is_accepted(string path, string parameters) => _fixture.Get(path, Parameters(path, parameters));

    /// <summary>The campaign runs on Tuesdays; April 7 is one.</summary>
    [Theory]
    [InlineData(5, true)]
    [InlineData(15, false)]
    public void A_half_price_that_arrives_just_after_its_campaign_is_accepted(int minutesLate, bool isAccepted)
    {
        _fixture.Clock.Now = new DateTimeOffset(2026, 4, 8, 0, minutesLate, 0, TimeSpan.Zero);
        Assert.Equal(isAccepted, _fixture.Send(("/parties/power_up", new { party_id = 1, cost = 42, level = 2 })).Status == 200);
    }

    [Fact]
    public void Long_texts_are_refused()
    {
        _fixture.Refuses("/users/change_name", new { name = "e" + new string('\u0301', 200) });
        _fixture.Refuses("/users/search", new { code = new string('あ', 400) });
        Assert.Equal(500, _fixture.Send(new string('x', 200), ("/users/ping", null))!.Status);
    }

    [Fact]
    public void Damaged_requests_get_an_ordinary_reply()
    {
        byte[] packed =
        [
            0x92, 0x82, 0xA4, .. "path"u8, 0xA1, .. "/"u8, 0xA1, .. "a"u8, 0x93, 0x01, 0xC0, 0xCB, .. new byte[8],
            0x81, 0xA4, .. "path"u8, 0xC0,
        ];
        var random = new Random(1);
        for (var i = 0; i < 3000; i++)
        {
            var damaged = packed.ToArray();
            for (var changes = random.Next(4); changes >= 0; changes--)
                damaged[random.Next(damaged.Length)] = (byte)random.Next(256);
            var (path, method, body) = _fixture.Device.Seal($"{i}", "/", damaged);
            Assert.Equal(500, _fixture.Server.Post(path, method, body).Status);
        }
    }

    [Fact]
    public void One_batch_cannot_occupy_the_server_for_long()
    {
        (string, object?) update = ("/take_overs/update", new { password = "nemui123" });
        Assert.Equal(500, _fixture.Send(update, update).Status);
        Assert.Equal(500, _fixture.Send(("/missions/add_next", new { next_missions = Enumerable.Repeat(1, 2001) })).Status);

        int Answered(string path) => _fixture.Send([.. Enumerable.Repeat((path, (object?)null), 2000)]).Ok.Length;
        Assert.Equal(500, Answered("/users/ping"));
        Assert.InRange(Answered("/limited_missions/find"), 1, 499);
        _fixture.Clock.Step = TimeSpan.FromSeconds(0.02);
        Assert.Equal(3, Answered("/users/ping"));
    }

    [Fact]
    public void The_present_of_the_April_story_is_granted_only_around_its_day()
    {
        var received = new { story_id = 3, state_id = 2 };
        _fixture.Clock.Now = new DateTimeOffset(2026, 12, 1, 0, 0, 0, TimeSpan.Zero);
        _fixture.Get("/stories/update", received with { state_id = 1 });
        _fixture.Refuses("/stories/update", received);
        _fixture.Clock.Now = new DateTimeOffset(2027, 4, 2, 0, 30, 0, TimeSpan.Zero);
        _fixture.Get("/stories/update", received);
        Assert.Equal(5, Assert.Single(_fixture.Player.Presents).Amount);
    }

    [Fact]
    public void Helper_points_and_diamonds_beyond_the_cap_are_dropped_whole_as_on_the_client()
    {
        _fixture.Change(player => (player.User.DuvereCoin, player.User.PricedCoin, player.User.Medal) = (9_999_993, 9_999_993, 9_999_993));
        _fixture.Get("/users/debug_add", new { duvere_coin = 10, priced_coin = 6, medal = 10 });
        var user = _fixture.Player.User;
        Assert.Equal((9_999_993, 9_999_999, 9_999_999), (user.DuvereCoin, user.PricedCoin, user.Medal));
    }

    [Fact]
    public void A_mission_pays_once_unless_it_is_daily_and_its_day_has_come_round()
    {
        object Receipt(int id) => new { mission_id = id, received_at = _fixture.Clock.Now.ToUnixTimeSeconds() };
        _fixture.Get("/missions/receive", Receipt(1));
        _fixture.Get("/missions/receive", Receipt(169));
        _fixture.Clock.Now += TimeSpan.FromDays(28);
        _fixture.Refuses("/missions/receive", Receipt(169));
        _fixture.Clock.Now += TimeSpan.FromDays(1);
        _fixture.Get("/missions/receive", Receipt(169));
        _fixture.Refuses("/missions/receive", Receipt(1));
    }

    [Fact]
    public void Stories_and_scenarios_never_go_back()
    {
        _fixture.Get("/stories/update", new { story_id = 1, state_id = 2 });
        _fixture.Get("/stories/update", new { story_id = 1, state_id = 1 });
        _fixture.Get("/scenarios/complete", new { scenario_id = 1 });
        _fixture.Get("/scenarios/update", new { scenario_id = 1, scenario_action_id = 5 });
        Assert.Equal((2, -1), (_fixture.Player.User.Stories[1], _fixture.Player.User.Scenarios[1]));
    }

    [Fact]
    public void Completing_the_tutorial_twice_gives_its_presents_once()
    {
        _fixture.Change(player => player.User.Scenarios[1] = 136);
        _fixture.Get("/scenarios/complete", new { scenario_id = 1 });
        _fixture.Get("/scenarios/complete", new { scenario_id = 1 });
        Assert.Equal(
            [(ResourceType.PricedCoin, 5), (ResourceType.NormalCoin, 100)],
            _fixture.Player.Presents.Select(present => (present.FormTypeId, present.Amount)));
    }

    [Fact]
    public void A_player_of_rank_1_can_follow_21_others()
    {
        var device = _fixture.Device;
        for (var i = 0; i < 22; i++)
            _fixture.SignUp();
        _fixture.Device = device;
        var others = _fixture.Server.Players.Skip(1).Select(other => new { following_id = other.User.Id }).ToArray();
        foreach (var other in others[..21])
            _fixture.Get("/follows/follow", other);
        _fixture.Refuses("/follows/follow", others[21]);
        _fixture.Get("/follows/follow", others[0]);
    }

    [Fact]
    public void Setting_the_clock_back_costs_no_action_points()
    {
        _fixture.Clock.Now += TimeSpan.FromMinutes(4);
        _fixture.Get("/users/ping");
        _fixture.Clock.Now -= TimeSpan.FromHours(2);
        _fixture.Get("/battles/start", BattleTests.Start());
        Assert.Equal(15, _fixture.Player.User.Stamina);
        Assert.Equal(16, _fixture.Player.User.StaminaAt(_fixture.Clock.Now.AddMinutes(2).ToUnixTimeSeconds()));
    }

    [Fact]
    public void Setting_the_clock_back_and_forth_repeats_no_login_bonus()
    {
        bool IsGrantedAfter(int days)
        {
            _fixture.Clock.Now += TimeSpan.FromDays(days);
            return _fixture.Get("/login_bonuses/receive").TryGetProperty("present", out _);
        }
        Assert.Equal([true, false, false, true], new[] { 0, -1, 1, 1 }.Select(IsGrantedAfter).ToArray());
    }

    public void Dispose() => _fixture.Dispose();

    /// <summary>A battle's start and result are written as their differences from ordinary ones.</summary>
    private static JsonObject Parameters(string path, string json) => path switch
    {
        "/battles/start" => BattleTests.Start().With(json),
        "/battles/result" => BattleTests.Result(json),
        _ => JsonNode.Parse(json)!.AsObject(),
    };
}
