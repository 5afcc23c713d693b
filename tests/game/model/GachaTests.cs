namespace Orvane.Tests;

public sealed class GachaTests
{
    [Theory]
    [InlineData(150, 2, 200, false)]
    [InlineData(350, 3, 300, true)]
    [InlineData(5000, 10, 1000, true)]
    public void A_point_draw_takes_as_many_units_as_the_points_pay_for(int points, int count, int cost, bool isExecutable)
    {
        using var test = TestGame.Empty();
        GameData.Instance.Player.AddDuvereCoin(points);
        var form = Asset.Load<GachaForm>(12)!;
        Assert.Equal((count, cost, isExecutable), (form.Count, form.Cost, form.IsExecutable()));
    }

    /// <summary>The bounds are in hours from now; null is not set.</summary>
    [Theory]
    [InlineData(null, null, true)]
    [InlineData(-1, null, false)]
    [InlineData(null, 0, true)]
    [InlineData(1, 2, false)]
    public void An_offer_is_open_between_its_bounds_and_closed_without_an_end(int? start, int? end, bool isOpen)
    {
        using var test = TestGame.Empty();
        Assert.Equal(isOpen, new Gacha(20) { beganTime = Bound(start), endedTime = Bound(end) }.IsEnable);

        static DateTime Bound(int? hours) => hours is null ? default : ServerTime.Now.AddHours(hours.Value);
    }

    [Fact]
    public void A_draw_marks_new_duplicate_and_sold_units_and_pays_once()
    {
        using var test = TestGame.Empty();
        var data = GameData.Instance;
        data.Player.AddPricedCoin(120);
        data.PartyLog.RecordParty(3);

        var results = Asset.Load<GachaForm>(21)!.CreateResultParty([7, 7, 3]);
        Assert.Equal(
            [(true, false, 0), (false, false, 1), (false, true, 0)],
            results.Select(unit => (unit.IsNew, unit.Selled, unit.Count)));
        Assert.Equal(70, data.Player.PricedCoin);
    }

    /// <summary>Where the clocks change to summer time on this night, such as in Europe/Berlin, the day has 23 hours.</summary>
    [Fact]
    public void The_players_own_deadline_is_so_many_hours_after_the_creation_of_the_account()
    {
        using var test = TestGame.Empty();
        var created = GameData.Instance.Player.CreatedAt = new DateTime(2027, 3, 27, 12, 0, 0, DateTimeKind.Local);
        var gacha = new Gacha(new Dictionary<string, object?>
        {
            ["gacha_id"] = 999,
            ["began_at"] = 0,
            ["ended_at"] = 0,
            ["remain_count"] = 1,
            ["limit_time_hour"] = 24,
            ["choice_count"] = 0,
        });
        Assert.Equal(24 * 60 * 60, UnixTime.FromDateTime(gacha.ExpireTime) - UnixTime.FromDateTime(created));
    }
}
