using System.Text.Json;
using System.Text.Json.Nodes;

namespace Orvane.Tests;

/// <summary>Impossible requests, and the honest ones that look most like them, against the game's real records.</summary>
public sealed class ValidationTests : IDisposable
{
    private const string Result = """
        {"exp": 30, "normal_coin": 90, "duvere_coin": 0, "reward_items": {}, "parties": [], "chapters": [], "chapter_id": 1,
         "is_master": true}
        """;

    private static readonly Records Content = Records.Open(Path.Combine(AppContext.BaseDirectory, "packages", "builtin.zip"));

    private readonly ServerFixture _fixture = new(records: Content);

    /// <summary>A player in a battle, whose two-star cat 1 has 50 of the 53 experience that level 2 takes.</summary>
    public ValidationTests()
    {
        _fixture.Change(player =>
        {
            (player.User.NormalCoin, player.User.PricedCoin) = (5000, 50);
            player.OwnedUnit(1).Experience = 50;
            player.AddItem(ItemType.LimitOver, 1, 1);
            player.AddItem(ItemType.LimitOver, 2, 1);
        });
        _fixture.Get("/battles/start", BattleTests.Start(stamina: 3));
    }

    [Theory]
    [InlineData("/parties/power_up", """{"party_id": 1, "cost": 5000, "level": 2147483647}""")]
    [InlineData("/parties/change_coin", """{"coin": 51}""")]
    [InlineData("/parties/limit_over", """{"party_id": 1, "consume_item_id": 2}""")]
    [InlineData("/parties/debug_add", """{"party_id": 999999}""")]
    [InlineData("/decks/update", """{"deck_id": 0, "party_ids": [1, 7, 1, -1, -1]}""")]
    [InlineData("/ships/add", """{"ships": [999999]}""")]
    [InlineData("/slates/add", """{"slates": [999999]}""")]
    [InlineData("/chapters/add", """{"chapters": [999999]}""")]
    [InlineData("/missions/add_next", """{"next_missions": [999999]}""")]
    [InlineData("/presents/add", """{"form_type_id": 6, "form_id": 999999, "amount": 1, "description": ""}""")]
    [InlineData("/presents/add", """{"form_type_id": 12, "form_id": 999999, "amount": 1, "description": ""}""")]
    [InlineData("/normal_achievements/add", """{"mission_group": 23, "value": -5}""")]
    [InlineData("/daily_achievements/add", """{"mission_group": 1008, "day": 0, "value": -5}""")]
    [InlineData("/battles/continue", """{"consume_priced_coin": 0, "chapter": {"chapter_id": 1}, "is_master": true}""")]
    [InlineData("/battles/retire", """{"chapter": {"chapter_id": 1, "star_count": 9}}""")]
    [InlineData("/battles/start", """
        {"chapter": {"chapter_id": 999999}, "ship_id": 1, "is_master": true, "is_restore": false,
         "consume_stamina": 0, "consume_item_type": 0, "consume_item_id": 0, "consume_item_count": 0}
        """)]
    [InlineData("/battles/result", """{"exp": -1000}""")]
    [InlineData("/battles/result", """{"exp": 2147483647}""")]
    [InlineData("/battles/result", """{"duvere_coin": 101}""")]
    [InlineData("/battles/result", """{"parties": [{"party_id": 1, "level": 2147483647, "exp": 0}]}""")]
    [InlineData("/battles/result", """{"parties": [{"party_id": 1, "level": 10, "exp": 0}]}""")]
    [InlineData("/battles/result", """{"parties": [{"party_id": 1, "level": 1, "exp": -1000}]}""")]
    [InlineData("/battles/result", """{"parties": [{"party_id": 1, "level": 0, "exp": -10}]}""")]
    [InlineData("/battles/result", """{"parties": [{"party_id": 1, "level": 0, "exp": 100000}]}""")]
    [InlineData("/battles/result", """{"chapters": [{"chapter_id": 999999}]}""")]
    [InlineData("/battles/result", """{"reward_items": {"5": [{"item_id": 1, "cnt": 11}]}}""")]
    [InlineData("/battles/result", """{"reward_items": {"10": [{"ship_id": 999999}]}}""")]
    [InlineData("/battles/result", """{"reward_items": {"14": [{"form_type_id": 3, "amount": -5}]}}""")]
    public void An_impossible_request_is_refused_and_changes_nothing(string path, string parameters)
    {
        var before = JsonSerializer.Serialize(_fixture.Player);
        _fixture.Refuses(path, Parameters(path, parameters));
        Assert.Equal(before, JsonSerializer.Serialize(_fixture.Player));
    }

    [Theory]
    [InlineData("/parties/change_coin", """{"coin": 50}""")]
    [InlineData("/parties/limit_over", """{"party_id": 1, "consume_item_id": 1}""")]
    [InlineData("/decks/update", """{"deck_id": 0, "party_ids": [1, -1, -1, 7, -1]}""")]
    [InlineData("/presents/add", """{"form_type_id": 12, "form_id": 2, "amount": 999, "description": ""}""")]
    [InlineData("/users/change_name", """{"name": "🐈‍⬛ねこねこねこねこねこね"}""")]
    [InlineData("/battles/continue", """{"consume_priced_coin": 5, "chapter": {"chapter_id": 1}, "is_master": true}""")]
    [InlineData("/battles/result", """{"exp": 36, "duvere_coin": 100}""")]
    [InlineData("/battles/result", """{"parties": [{"party_id": 1, "level": 1, "exp": -33}]}""")]
    [InlineData("/battles/result", """{"reward_items": {"9": [{"item_type": 1, "item_id": 1, "cnt": 1}], "15": [{}]}}""")]
    public void An_honest_request_is_accepted(string path, string parameters) => _fixture.Get(path, Parameters(path, parameters));

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_guest_gets_no_completion_diamonds(bool claimsToBeMaster)
    {
        _fixture.Get("/battles/start", BattleTests.Start(stamina: 0, isMaster: false));
        var result = Parameters("/battles/result", """{"reward_items": {"1": [], "2": [], "3": [], "4": [], "11": []}}""");
        result["is_master"] = claimsToBeMaster;
        _fixture.Get("/battles/result", result);
        Assert.Equal(50, _fixture.Player.User.PricedCoin);
    }

    [Fact]
    public void Long_texts_are_refused()
    {
        _fixture.Refuses("/users/change_name", new { name = "e" + new string('\u0301', 200) });
        _fixture.Refuses("/presents/add", new { form_type_id = 3, form_id = 0, amount = 1, description = new string('あ', 400) });
        Assert.Equal(500, _fixture.Send(new string('x', 200), ("/users/ping", null))!.Status);
    }

    [Fact]
    public void One_batch_cannot_occupy_the_server_for_long()
    {
        (string, object?) update = ("/take_overs/update", new { password = "nemui123" });
        Assert.Equal(500, _fixture.Send(update, update).Status);
        Assert.Equal(500, _fixture.Send([.. Enumerable.Repeat(("/users/ping", (object?)null), 2000)]).Ok.Length);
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
    public void A_home_events_present_is_paid_once_and_only_as_recorded()
    {
        static object Present(int amount) =>
            new { form_type_id = (int)ResourceType.PricedCoin, form_id = 0, amount, description = "四月一日の、ほんとうのおみやげ" };
        _fixture.Refuses("/presents/add", Present(5));
        _fixture.Get("/stories/update", new { story_id = 3, state_id = 2 });
        _fixture.Refuses("/presents/add", Present(6));
        _fixture.Get("/presents/add", Present(5));
        _fixture.Refuses("/presents/add", Present(5));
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
        _fixture.Get("/battles/start", BattleTests.Start(stamina: 3));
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

    /// <summary>A battle result is written as its differences from an ordinary one.</summary>
    private static JsonObject Parameters(string path, string json)
    {
        var parameters = JsonNode.Parse(path == "/battles/result" ? Result : "{}")!.AsObject();
        foreach (var (key, value) in JsonNode.Parse(json)!.AsObject())
            parameters[key] = value!.DeepClone();
        return parameters;
    }
}
