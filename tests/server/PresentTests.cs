/*
 * Checks how presents are earned, fetched, received and expired, and how missions pay, through
 * requests to a test server with game content. Tests first put the player into the needed state
 * with Change, then send requests and inspect the stored player. Get is used for requests that
 * must succeed and Refuses for those that must fail. Time passes only when a test moves the
 * fixture's clock.
 */
namespace Orvane.Tests;

/// <summary>The server decides each present. A client's request to add one only fetches it.</summary>
public sealed class PresentTests : IDisposable
{
    // April 1, 2026 is day 20544. Mission 1 needs 30 clears in that month, mission 3 needs missions 1 and 2.
    private const int April = 2054400;

    private readonly ServerFixture _fixture = new(records: ServerFixture.Content);

    /// <summary>
    /// Each row names a request that earns a present, followed by the type, id and amount of the
    /// present it must store.
    /// </summary>
    [Theory]
    [InlineData("/missions/receive", """{"mission_id": 1}""", ResourceType.PricedCoin, 0, 3)]
    [InlineData("/medal_exchange_gifts/update", """{"medal_exchange_gift_id": 10, "medal": 60}""", ResourceType.Party, 29, 1)]
    [InlineData("/stories/update", """{"story_id": 3, "state_id": 2}""", ResourceType.PricedCoin, 0, 5)]
    [InlineData("/login_bonuses/receive", "{}", ResourceType.NormalCoin, 0, 300)]
    [InlineData("/parties/debug_add", """{"party_id": 1}""", ResourceType.LimitOver, 1, 1)]
    public void A_present_is_added_once_and_only_as_earned(string path, string parameters, ResourceType type, int id, int amount)
    {
        // Sets up what single rows need: 60 medals to pay for the exchange, and a cat 1 at its
        // highest grade, so that another copy becomes a LimitOver present.
        _fixture.Change(player => (player.User.Medal, player.OwnedUnit(1).GradeUpCount) = (60, Unit.MaxGradeUps));
        // The same claim is refused before the present is earned, accepted once afterwards, and
        // refused again when repeated. A claim with a wrong amount does not use the present up, as
        // the fetch after it still succeeds.
        _fixture.Refuses("/presents/add", Claim(amount));
        _fixture.Get(path, System.Text.Json.Nodes.JsonNode.Parse(parameters));
        var stored = Assert.Single(_fixture.Player.Presents);

        _fixture.Refuses("/presents/add", Claim(amount + 1));
        var fetched = _fixture.Get("/presents/add", Claim(amount)).GetProperty("present");
        Assert.Equal(stored.PresentId, fetched.GetProperty("present_id").GetString());
        _fixture.Refuses("/presents/add", Claim(amount));

        object Claim(int count) => new { form_type_id = (int)type, form_id = id, amount = count };
    }

    [Fact]
    public void Receiving_a_mission_unlocks_successors_whose_report_was_lost()
    {
        _fixture.Get("/missions/receive", new { mission_id = 1 });
        // Missions 11 and 51 must be added by the server itself, since no request here reports
        // them.
        Assert.Equal([11, 51], _fixture.Player.Missions.TakeLast(2).Select(mission => mission.MissionId));
    }

    [Fact]
    public void A_home_event_pays_once()
    {
        _fixture.Get("/stories/update", new { story_id = 3, state_id = 2 });
        _fixture.Get("/stories/update", new { story_id = 3, state_id = 2 });
        Assert.Single(_fixture.Player.Presents);
    }

    [Fact]
    public void A_surplus_common_cat_pays_its_coins_when_it_is_received_and_not_when_the_client_asks()
    {
        _fixture.Change(player =>
        {
            // Cat 2 is one grade short of the maximum, so one of the three copies raises it and
            // two are surplus. They pay 100 coins together; if the client's request for 50 counted
            // too, there would be 150.
            player.AddUnit(2, _fixture.Clock.Now).GradeUpCount = Unit.MaxGradeUps - 1;
            player.AddPresent(ResourceType.Party, 2, 3, "", _fixture.Clock.Now);
        });
        _fixture.Get("/presents/receive", new { present_ids = new[] { _fixture.Player.Presents[0].PresentId } });
        _fixture.Get("/parties/change_coin", new { coin = 50 });
        Assert.Equal(100, _fixture.Player.User.NormalCoin);
    }

    [Fact]
    public void A_present_can_be_received_once_and_expires()
    {
        _fixture.Change(player =>
        {
            player.AddPresent(ResourceType.Party, 7, 2, "", _fixture.Clock.Now);
            player.AddPresent(ResourceType.NormalCoin, 0, 10, "「ネコ」,\n二匹", _fixture.Clock.Now);
        });
        _fixture.Get("/users/synchronize");
        var ids = new { present_ids = new[] { _fixture.Player.Presents[0].PresentId } };
        Assert.False(_fixture.Send(("/presents/receive", ids)).Synchronize);
        // The repeated request succeeds but tells the client to synchronise. The grade stays at 2,
        // where a second payment would make it 4.
        Assert.True(_fixture.Send(("/presents/receive", ids)) is { Status: 200, Synchronize: true });
        Assert.Equal(2, _fixture.Player.OwnedUnit(7).GradeUpCount);

        // Quotes, a comma and a line break must survive storage and the reply unchanged.
        Assert.Equal("「ネコ」,\n二匹", _fixture.Get("/presents/find").GetProperty("presents")[0].GetProperty("description").GetString());
        _fixture.Clock.Now += TimeSpan.FromDays(31);
        Assert.Equal(0, _fixture.Get("/presents/find").GetProperty("presents").GetArrayLength());
    }

    [Fact]
    public void A_limited_mission_pays_once_when_it_is_complete_and_its_window_is_open()
    {
        // A day earlier or later, it is the same window as seen from another time zone.
        foreach (var id in new[] { April - 99, April + 1, April + 101 })
        {
            // An id is the day times 100 plus the mission number: 2054301, 2054401 and 2054501 are
            // mission 1 seen from days 20543, 20544 and 20545. The first one pays, and the other
            // two are refused as the same mission.
            _fixture.Get("/limited_missions/add_achieved_count", new { limited_mission_id = id, value = 30 });
            Assert.Equal(id == April - 99, IsPaid(id));
        }
        // With 14 clears mission 2 is one short, which also holds back mission 3.
        _fixture.Get("/limited_missions/add_achieved_count", new { limited_mission_id = April + 2, value = 14 });
        Assert.Equal([false, false], new[] { April + 2, April + 3 }.Select(IsPaid));

        _fixture.Get("/limited_missions/add_achieved_count", new { limited_mission_id = April + 2, value = 1 });
        // Mission 3 pays although mission 2 has not been received: completing it is enough.
        Assert.True(IsPaid(April + 3));
        // On May 1 the window is closed, so the completed mission 2 can no longer be received.
        _fixture.Clock.Now += TimeSpan.FromDays(30);
        Assert.False(IsPaid(April + 2));

        // Asking also receives the reward, so a second call for the same mission gives another
        // answer.
        bool IsPaid(int id) => _fixture.Send(("/limited_missions/receive", new { limited_mission_id = id })).Status == 200;
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Starting_a_new_day_does_not_make_a_daily_mission_pay_again(bool isDeleted)
    {
        _fixture.Get("/missions/receive", new { mission_id = 169 });
        int[] mission = [169];
        _fixture.Clock.Now += TimeSpan.FromDays(1);
        // The client reports the new day itself, and names the received mission either as deleted
        // or as reset. Neither may make the reward available again.
        _fixture.Get("/users/increment_daily_mission", new
        {
            daily_mission_changed_at = _fixture.Clock.Now.ToUnixTimeSeconds(),
            daily_mission_day = 30,
            daily_mission_adds = mission,
            daily_mission_deletes = isDeleted ? mission : [],
            daily_mission_resets = isDeleted ? [] : mission,
        });
        _fixture.Refuses("/missions/receive", new { mission_id = 169 });
    }

    public void Dispose() => _fixture.Dispose();
}
