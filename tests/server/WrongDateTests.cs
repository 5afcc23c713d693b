/*
 * Each test moves the fixture's clock, sends requests as a player at each date, and checks what is
 * left once the clock is right again, or what has expired. The server learns of a date only
 * through a request, so many calls are made for their effect and their result is dropped. The
 * order of clock changes and requests is thus the substance of each test. Where responses do not
 * show enough, tests read or change the stored `Player` directly.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.RegularExpressions;

namespace Orvane.Tests;

/// <summary>A computer whose date is wrong for a while. It is April 3, 2026: a login sheet and the kill-count event run until the 10th.</summary>
public sealed partial class WrongDateTests : IDisposable
{
    // Mission 1 of April, which begins on day 20544.
    private const int April = 2054401;

    /// <summary>
    /// xUnit creates a new instance for each case, so no case sees the clock or the player of
    /// another.
    /// </summary>
    private readonly ServerFixture _fixture = new(records: ServerFixture.Content);

    public WrongDateTests() => _fixture.Clock.Now = new(2026, 4, 3, 20, 0, 0, TimeSpan.Zero);

    [Theory]
    [InlineData(40)]
    [InlineData(366)]
    [InlineData(-3652)]
    [InlineData(40, 366, -30)]
    public void A_visit_with_a_wrong_date_ends_no_progress_and_expires_no_presents(params int[] wrongBy)
    {
        _fixture.Get("/limited_missions/add_achieved_count", new { limited_mission_id = April, value = 5 });
        AddKills(70);
        Assert.Equal(0, ReceiveSheet());
        _fixture.Clock.Now += TimeSpan.FromDays(1);
        Assert.Equal(1, ReceiveSheet());

        // Offsets count from this date, April 4, and do not add up: 40, 366 and -30 give May 14,
        // 2026, April 5, 2027 and March 5, 2026.
        var date = _fixture.Clock.Now;
        foreach (var days in wrongBy)
        {
            _fixture.Clock.Now = date.AddDays(days);
            ReceiveSheet();
            // This kill falls outside the event, so the total must stay 70 and not become 71.
            AddKills(1);
            _fixture.Get("/limited_missions/find");
            _fixture.Get("/presents/find");
        }

        // On April 5 the sheet must go on at index 2, as if the wrong visits had neither advanced
        // nor restarted it.
        _fixture.Clock.Now = date.AddDays(1);
        Assert.Equal(2, ReceiveSheet());
        Assert.Equal(70, _fixture.Get("/kill_count_events/find").GetProperty("kill_count").GetInt32());
        Assert.Equal(5, _fixture.Get("/limited_missions/find").GetProperty("limited_missions").EnumerateArray()
            .Single(mission => mission.GetProperty("limited_mission_id").GetInt32() == April).GetProperty("achieved_count").GetInt32());
        // `Except` leaves the sheet days that have no present, so further presents do not matter
        // here.
        Assert.Empty(new[] { 0, 1, 2 }.Except(SheetPresents()));

        // Gives null when the response has no sheet index, which differs from index 0, the first
        // day.
        int? ReceiveSheet() => _fixture.Get("/limited_login_bonuses/receive").TryGetProperty("sheet_index", out var index) ? index.GetInt32() : null;

        void AddKills(int count) => _fixture.Get(
            "/kill_count_events/update", new { kill_count_event_id = 1, enemy_count = new Dictionary<string, int> { ["1"] = count } });

        // Descriptions count days from 1 and the sheet from 0, so a present for day 3 yields 2.
        // Presents without a day number are skipped.
        IEnumerable<int> SheetPresents() => _fixture.Get("/presents/find").GetProperty("presents").EnumerateArray()
            .Select(present => SheetDay().Match(present.GetProperty("description").GetString()!)).Where(match => match.Success)
            .Select(match => int.Parse(match.Groups[1].Value, CultureInfo.InvariantCulture) - 1);
    }

    [Fact]
    public void A_stamp_with_a_wrong_date_does_not_delay_those_of_the_next_window()
    {
        Assert.True(IsStampedOn(4, 3));
        // This is the wrong date. May 1 and 2 below lie before it, yet must still get their
        // stamps.
        Assert.True(IsStampedOn(5, 5));
        Assert.True(IsStampedOn(4, 4));
        // The elements are evaluated from left to right, so May 1 is requested before May 2.
        Assert.Equal([true, true], [IsStampedOn(5, 1), IsStampedOn(5, 2)]);

        // Asking also claims the stamp, so a second call for the same date is not a mere check.
        bool IsStampedOn(int month, int day)
        {
            _fixture.Clock.Now = new(2026, month, day, 20, 0, 0, TimeSpan.Zero);
            return _fixture.Get("/limited_login_bonuses/receive").TryGetProperty("present", out _);
        }
    }

    [Fact]
    public void Presents_earned_while_the_clock_was_years_behind_are_there_when_it_is_right()
    {
        _fixture.Get("/users/ping");
        _fixture.Clock.Now -= TimeSpan.FromDays(3652);
        // The clock starts on April 3, 2016. The steps add up to 3653 days, one more than it was
        // set back, so the last bonus is earned on April 4, 2026, the day after the first ping.
        bool[] granted = [IsGrantedAfter(0), IsGrantedAfter(1), IsGrantedAfter(1), IsGrantedAfter(3651)];
        Assert.Equal([true, true, true, true], granted);
        Assert.Equal(4, _fixture.Get("/presents/find").GetProperty("presents").GetArrayLength());

        bool IsGrantedAfter(int days)
        {
            _fixture.Clock.Now += TimeSpan.FromDays(days);
            return _fixture.Get("/login_bonuses/receive").TryGetProperty("present", out _);
        }
        // Surviving the leap must not make presents permanent: on May 5 all four are gone.
        _fixture.Clock.Now += TimeSpan.FromDays(31);
        Assert.Equal(0, _fixture.Get("/presents/find").GetProperty("presents").GetArrayLength());
    }

    /// <summary>One present waits from the right date, and each wrong one earns another.</summary>
    [Theory]
    [InlineData("2020-05-01", "2021-03-01", "2022-07-01")]
    [InlineData("2021-03-01", "2021-03-02", "2020-05-01")]
    [InlineData("2026-01-02", "2026-02-20", "2026-02-21")]
    [InlineData("2026-02-20", "2026-02-21", "2026-01-02")]
    [InlineData("2026-01-02", "2026-01-03", "2020-05-01")]
    [InlineData("2035-01-01", "2020-05-01", "2026-01-02")]
    public void Presents_outlast_several_wrong_dates_in_a_row(params string[] dates)
    {
        // In the first case the clock leaps 304 days between two wrong dates, and the present from
        // 2020 must outlast that too.
        var right = _fixture.Clock.Now;
        Earn("right");
        foreach (var date in dates)
        {
            _fixture.Clock.Now = Date(date);
            Earn(date);
            _fixture.Get("/presents/find");
        }
        _fixture.Clock.Now = right.AddDays(1);
        _fixture.Get("/presents/find");
        // Each present carries its date as its description. Comparing sorted lists finds lost
        // presents as well as duplicates.
        Assert.Equal(dates.Append("right").Order(), _fixture.Player.Presents.Select(present => present.Description).Order());

        void Earn(string name)
        {
            // The server handles the new date first, and only then is a present added under it.
            _fixture.Get("/presents/find");
            _fixture.Change(player => player.AddPresent(ResourceType.Medal, 0, 1, name, _fixture.Clock.Now));
        }
    }

    [Theory]
    [InlineData("2020-05-01")]
    [InlineData("2035-01-01", "2026-04-04")]
    public void Presents_still_expire_if_the_clock_stays_behind_its_latest_date(params string[] dates)
    {
        foreach (var date in dates)
        {
            _fixture.Clock.Now = Date(date);
            _fixture.Get("/login_bonuses/receive");
        }
        // The clock stays behind the latest date throughout: the first case ends on June 10, 2020,
        // the second on May 14, 2026, after a visit in 2035.
        for (var day = 0; day < 40; day++)
        {
            _fixture.Clock.Now += TimeSpan.FromDays(1);
            _fixture.Get("/presents/find");
        }
        Assert.Empty(_fixture.Player.Presents);
    }

    /// <summary>The welcome gacha is on for three days after the tutorial, which pays two presents.</summary>
    [Theory]
    [InlineData("2000-01-01")]
    [InlineData("2000-01-01", "2001-02-03")]
    [InlineData("2001-02-03", "2000-01-01")]
    [InlineData("2026-04-19", "2020-05-01", "2021-03-01")]
    public void A_newcomer_whose_clock_was_years_behind_keeps_the_first_presents_and_offers(string firstDay, params string[] laterDays)
    {
        using var fixture = new ServerFixture(records: ServerFixture.Content, hasTutorial: true);
        // The clock is set before sign-up, so the account itself begins on the first day given.
        fixture.Clock.Now = Date(firstDay);
        fixture.SignUp();
        fixture.Get("/scenarios/complete", new { scenario_id = 1 });
        foreach (var day in laterDays)
        {
            fixture.Clock.Now = Date(day);
            fixture.Get("/presents/find");
        }
        // In the last case sign-up was only a day before this, and the wrong dates came in
        // between. In the others the first day itself was wrong.
        fixture.Clock.Now = new(2026, 4, 20, 21, 0, 0, TimeSpan.Zero);
        Assert.Equal(2, fixture.Get("/presents/find").GetProperty("presents").GetArrayLength());
        Assert.Contains(52, fixture.Get("/gachas/find").GetProperty("gachas").EnumerateArray().Select(gacha => gacha.GetProperty("gacha_id").GetInt32()));
    }

    /// <summary>The clock is right at the first start, and wrong when the tutorial ends.</summary>
    [Theory]
    [InlineData("2020-05-01", "2020-05-04")]
    [InlineData("2035-01-01", "2035-01-02")]
    public void A_beginners_missions_go_on_through_wrong_dates_and_pay_once(string firstDay, string secondDay)
    {
        using var fixture = new ServerFixture(records: ServerFixture.Content, hasTutorial: true);
        var right = fixture.Clock.Now;
        // The result is not needed. The request shows the server the right date before the clock
        // goes wrong.
        MissionId();
        fixture.Clock.Now = Date(firstDay);
        PutBossesToBed(2);
        fixture.Get("/scenarios/complete", new { scenario_id = 1 });
        fixture.Clock.Now = Date(secondDay);
        PutBossesToBed(2);
        fixture.Clock.Now = right.AddDays(1);
        MissionId();
        fixture.Clock.Now = right.AddDays(2);
        PutBossesToBed(1);
        // The counts were 2 + 2 on wrong dates and 1 on a right one. The first call takes the
        // reward, so the second must be refused.
        Assert.Equal([true, false], [IsPaid(), IsPaid()]);

        // Ids are the day times 100 plus the mission's number, as in 2054401, so the id can change
        // with the date. It is looked up anew each time by its last two digits, and `Single` fails
        // if there is none or more than one.
        int MissionId() => fixture.Get("/limited_missions/find").GetProperty("limited_missions").EnumerateArray()
            .Select(mission => mission.GetProperty("limited_mission_id").GetInt32()).Single(id => id % 100 == 54);

        void PutBossesToBed(int value) =>
            fixture.Get("/limited_missions/add_achieved_count", new { limited_mission_id = MissionId(), value });

        bool IsPaid() => fixture.Send(("/limited_missions/receive", new { limited_mission_id = MissionId() })).Status == 200;
    }

    /// <summary>The client's date follows only with the response, so it still counts the missions of the former date.</summary>
    [Theory]
    [InlineData(2300)]
    [InlineData(-30)]
    [InlineData(-2300)]
    public void A_clock_that_is_set_during_a_battle_does_not_undo_the_win(int days)
    {
        // The ids are read before the clock moves, so the requests below name missions of the
        // former date. No assertion follows: the test fails only if a request throws.
        int[] missions = [.. _fixture.Get("/limited_missions/find").GetProperty("limited_missions").EnumerateArray()
            .Select(mission => mission.GetProperty("limited_mission_id").GetInt32())];
        _fixture.Clock.Now += TimeSpan.FromDays(days);
        foreach (var id in missions)
            _fixture.Get("/limited_missions/add_achieved_count", new { limited_mission_id = id, value = 1 });
    }

    /// <summary>The first version did not record the latest time of all.</summary>
    [Fact]
    public void Presents_earned_while_the_clock_was_behind_survive_an_update_of_the_game()
    {
        _fixture.Get("/login_bonuses/receive");
        // Kept because the visit in the past may change it. It is put back below, together with a
        // latest time of 0, to imitate a player saved by the first version.
        var bonusAt = _fixture.Player.User.LoginBonusUpdatedAt;
        _fixture.Clock.Now -= TimeSpan.FromDays(3652);
        _fixture.Get("/url_scheme_gifts/receive", new { code = "OYASUMI" });
        _fixture.Change(player => (player.LatestBatchAt, player.User.LoginBonusUpdatedAt) = (0, bonusAt));
        _fixture.Clock.Now += TimeSpan.FromDays(3653);
        // The two are the login bonus from the right date and the gift from ten years earlier.
        Assert.Equal(2, _fixture.Get("/presents/find").GetProperty("presents").GetArrayLength());
    }

    [Fact]
    public void Months_of_play_in_the_future_do_not_displace_the_missions_of_today()
    {
        // Adds mission 1 of 400 later days, with ids from 2057401 to 2097301. Today's mission then
        // has the lowest id of them all and must still be kept.
        _fixture.Change(player => Enumerable.Range(30, 400).ToList()
            .ForEach(days => player.LimitedMissions[April + 100 * days] = new LimitedProgress { AchievedCount = 1 }));
        _fixture.Get("/limited_missions/add_achieved_count", new { limited_mission_id = April, value = 5 });
        _fixture.Get("/limited_missions/find");
        Assert.Equal(5, _fixture.Player.LimitedMissions[April].AchievedCount);
    }

    /// <summary>Finds the times by their look, so that one added later is covered too.</summary>
    [Fact]
    public void A_day_after_a_visit_in_the_future_no_stored_time_lies_there()
    {
        // The visit takes place on April 4, 2027. The requests below are there to store as many
        // kinds of times as possible.
        _fixture.Clock.Now += TimeSpan.FromDays(366);
        _fixture.Get("/login_bonuses/receive");
        _fixture.Get("/helpers/receive");
        _fixture.Get("/informations/checked");
        _fixture.Get("/missions/receive", new { mission_id = 169 });
        _fixture.Get("/parties/debug_add", new { party_id = 2 });
        _fixture.Get("/kill_count_events/tweet", new { kill_count_event_id = 1 });
        _fixture.Clear(1);
        _fixture.Get("/battles/start", BattleTests.Start());
        _fixture.Get("/battles/result", BattleTests.Result("""{"friend": {"id": "neighbour-1", "followable": true}}"""));
        // Proves that the search recognizes stored times, before their absence is taken as a
        // result.
        Assert.True(FutureTimes().Count > 12);

        _fixture.Clock.Now -= TimeSpan.FromDays(366);
        _fixture.Get("/users/ping");
        Assert.False(_fixture.Get("/login_bonuses/receive").TryGetProperty("present", out _));
        // The return itself pays no bonus, but at 01:00 UTC on April 4 the next one must be due.
        _fixture.Clock.Now += TimeSpan.FromHours(5);
        _fixture.Get("/users/ping");
        // These do not matter: an event that is over, the last battle, and the record of the visit itself.
        Assert.Equal(["BeganAt", "FightingSince", "LatestBatchAt"], FutureTimes().Distinct());
        Assert.True(_fixture.Get("/login_bonuses/receive").TryGetProperty("present", out _));

        // Searches the whole player as JSON and returns the property names of times after May 1,
        // 2026. A name appears once per match, in the order of the JSON, which is also the order
        // the assertion above expects.
        List<string> FutureTimes() => [.. Time().Matches(JsonSerializer.Serialize(_fixture.Player))
            .Where(match => (match.Groups[2].Success
                ? DateTimeOffset.FromUnixTimeSeconds(long.Parse(match.Groups[2].Value, CultureInfo.InvariantCulture))
                : DateTimeOffset.Parse(match.Groups[3].Value, CultureInfo.InvariantCulture)) > new DateTime(2026, 5, 1))
            .Select(match => match.Groups[1].Value)];
    }

    public void Dispose() => _fixture.Dispose();

    /// <summary>
    /// A date without a zone is read as midnight UTC, whatever the zone of the machine.
    /// </summary>
    private static DateTimeOffset Date(string text) =>
        DateTimeOffset.Parse(text, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal);

    [GeneratedRegex("」 (\\d+)日目")]
    private static partial Regex SheetDay();

    /// <summary>
    /// Group 1 is the property name, group 2 Unix seconds, group 3 an ISO date and time. For
    /// example, 1806796800 is April 4, 2027. Ten digits that start with 1 cover 2001 to 2033, and
    /// the word boundary rejects longer numbers.
    /// </summary>
    [GeneratedRegex("\"([^\"]+)\":(?:(1\\d{9})\\b|\"(\\d{4}-\\d\\d-\\d\\dT[^\"]+)\")")]
    private static partial Regex Time();
}
