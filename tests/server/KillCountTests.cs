/*
 * Checks a kill count event against a test server whose clock the tests move. A test reports kills
 * through Report, reads both totals back through Counts, and compares the paid thresholds, the
 * presents and the totals. Reports go out as the fixture's current device, so signing up or
 * assigning Device decides whose kills are counted.
 */
namespace Orvane.Tests;

/// <summary>The event runs on days 1 to 10 and 16 to 25. Tests start on the 1st at 09:00, when the neighbours have 360 kills.</summary>
public sealed class KillCountTests : IDisposable
{
    private readonly ServerFixture _fixture = new(records: ServerFixture.Content);

    [Fact]
    public void Shared_goals_count_all_players_and_pay_each_player_once()
    {
        // The device is kept because SignUp makes the new player current. 400 and 240 kills on top
        // of the neighbours' 360 make exactly 1000, which reaches the shared goal.
        var first = _fixture.Device;
        Assert.Equal([30, 100, 100, 250], Report(400));
        _fixture.SignUp();
        Assert.Equal([30, 100, 100], Report(240));
        _fixture.Device = first;
        Assert.Empty(Report(0));
        Assert.Empty(Report(1));
        Assert.Equal((401, 1001), Counts());
        // Only the players' own goals are in the reply; the shared one of 1000 pays into the present box.
        Assert.Equal([1, 1], _fixture.Server.Players.Select(player =>
            player.Presents.Count(present => present.FormTypeId == ResourceType.DuvereCoin)));
    }

    [Fact]
    public void Each_window_starts_from_zero_and_a_late_report_is_ignored()
    {
        Report(100);
        // Day 11 lies between the windows: the report is answered without rewards, while sharing
        // is refused. Five days later the second window opens, and a total of 360 shows that
        // neither the 100 nor the late 400 was carried over.
        _fixture.Clock.Now += TimeSpan.FromDays(10);
        Assert.Empty(Report(400));
        _fixture.Refuses("/kill_count_events/tweet", new { kill_count_event_id = 1 });
        _fixture.Clock.Now += TimeSpan.FromDays(5);
        _fixture.SignUp();
        Assert.Equal((0, 360), Counts());
    }

    [Fact]
    public void Rewards_are_paid_again_in_the_next_window()
    {
        Assert.Equal([30], Report(30));
        _fixture.Clock.Now += TimeSpan.FromDays(15);
        Assert.Equal([30], Report(30));
        // One present of 1000 for each window.
        Assert.Equal(2, _fixture.Player.Presents.Count(present => present.Amount == 1000));
    }

    [Fact]
    public void Negative_and_huge_counts_are_refused()
    {
        _fixture.Refuses("/kill_count_events/update", Update(-1));
        // An accepted huge count would show in the totals below.
        _fixture.Refuses("/kill_count_events/update", Update(int.MaxValue));
        Assert.Equal((0, 360), Counts());
    }

    [Fact]
    public void Sharing_refills_AP_once_a_day()
    {
        _fixture.Get("/kill_count_events/tweet", new { kill_count_event_id = 1 });
        _fixture.Refuses("/kill_count_events/tweet", new { kill_count_event_id = 1 });
        Assert.Equal(40, _fixture.Player.User.Stamina);
    }

    public void Dispose() => _fixture.Dispose();

    private static object Update(int kills) =>
        new { enemy_count = new Dictionary<string, int> { ["1"] = kills }, boss_count = 0, kill_count_event_id = 1 };

    /// <summary>Returns the thresholds of the rewards that were paid.</summary>
    private int[] Report(int kills) =>
    [
        .. _fixture.Get("/kill_count_events/update", Update(kills)).GetProperty("rewards").EnumerateArray()
            .Select(reward => reward.GetProperty("count").GetInt32()),
    ];

    private (int Personal, int All) Counts()
    {
        var found = _fixture.Get("/kill_count_events/find");
        return (found.GetProperty("kill_count").GetInt32(), found.GetProperty("all_kill_count").GetInt32());
    }
}
