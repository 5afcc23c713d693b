namespace Orvane.Tests;

public sealed class PlayerTests : IDisposable
{
    private readonly TestGame _game = TestGame.Empty();

    [Theory]
    [InlineData(5, 400, 7, 140)]
    [InlineData(0, 3600, 20, -1)]
    [InlineData(20, 0, 20, -1)]
    [InlineData(40, 1000, 40, -1)]
    public void A_point_comes_back_every_three_minutes(int before, int seconds, int after, int untilNext)
    {
        var stamina = new Stamina { Value = before };
        _game.Game.Time.Date = _game.Game.Time.Date.AddSeconds(seconds);
        Assert.Equal((after, untilNext), (stamina.Value, stamina.WillChargeAfter()));
    }

    [Fact]
    public void What_has_passed_of_a_point_is_kept()
    {
        var stamina = new Stamina { Value = 5 };
        _game.Game.Time.Date = _game.Game.Time.Date.AddSeconds(100);
        stamina.Value = 10;
        Assert.Equal(80, stamina.WillChargeAfter());
        Assert.Equal(ServerTime.Now.AddSeconds(1800), PushNotification.Instance.Pending[LocalNotificationType.RecoverAp].Date);
        stamina.FullRecovery();
        Assert.Empty(PushNotification.Instance.Pending);
    }

    [Fact]
    public void A_clock_that_was_set_back_takes_no_points()
    {
        var stamina = new Stamina { Value = 5 };
        _game.Game.Time.Date = _game.Game.Time.Date.AddDays(-1);
        Assert.Equal(5, stamina.Value);
    }

    [Fact]
    public void Milk_leads_beyond_the_maximum_up_to_999()
    {
        var stamina = new Stamina { Value = 10 };
        stamina.Recovery(30);
        Assert.Equal(40, stamina.Value);
        stamina.Value = 995;
        stamina.FullRecovery();
        Assert.True(stamina.IsLimitedValue);
        Assert.Equal(999, stamina.Value);
    }

    [Fact]
    public void Experience_for_several_ranks_raises_each_and_fills_the_AP()
    {
        var player = GameData.Instance.Player;
        player.Stamina.Value = 3;
        player.Rank.Experience = 60 + 93 + 7;
        Assert.Equal((3, 7, 1, 0), (player.Rank.Value, player.Rank.Experience, player.Rank.PreviousRank, player.Rank.PreviousExperience));
        Assert.Equal(22, player.Stamina.MaxValue);

        // Two ranks: 3 + 21, then + 22.
        Assert.Equal(46, player.Stamina.Value);
        player.Rank.Experience = 10_000_000;
        Assert.True(player.Rank.IsMaxRank);
        Assert.Equal(1, player.Rank.ExperienceRate);
        Assert.Equal(47, player.Rank.GetExeperienceByTotalRate(2.5f));
    }

    [Fact]
    public void A_purse_refuses_what_does_not_fit_and_never_owes()
    {
        var player = new User();
        player.AddDuvereCoin(9_999_999);
        player.AddDuvereCoin(1);
        Assert.Equal((9_999_999, false), (player.DuvereCoin, player.ReceivableDuvereCoin(1)));

        player.AddNormalCoin(9_999_998);
        player.AddNormalCoin(2);
        Assert.Equal(9_999_998, player.NormalCoin);
        player.AddNormalCoinClamp(-5);
        player.AddNormalCoinClamp(5);
        Assert.Equal(9_999_999, player.NormalCoin);
        player.AddMedal(9);
        player.SpendMedal(10);
        Assert.Equal(9, player.Medal);
    }

    [Fact]
    public void Days_begin_where_they_should()
    {
        var player = new User { GameStatus = GameStatus.PLAY };
        player.IncrementDailyMission();
        player.LoginBonusUpdatedAt = ServerTime.Now;
        Assert.False(player.ReceivableLoginBounes());

        _game.Game.Time.Date = _game.Game.Time.Date.Date.AddDays(1);
        Assert.True(player.ReceivableLoginBounes());
        Assert.False(player.IsSpendDailyMission());
        player.GameStatus = GameStatus.TUTORIAL;
        Assert.False(player.ReceivableLoginBounes());

        _game.Game.Time.Date = player.DailyMissionChangedAt.AddDays(1);
        Assert.True(player.IsSpendDailyMission());
    }

    [Fact]
    public void A_lesson_goes_on_where_it_was_left()
    {
        var player = new User();
        Assert.False(player.IsTutorialFinished);
        Assert.Null(player.FindScenario());
        player.Scenarios[1] = 0;
        var lesson = player.FindScenario()!;
        Assert.Equal((1, 1), (lesson.id, player.FindScenarioActionId(lesson)));
        player.Scenarios[1] = 12;
        Assert.Equal(12, player.FindScenarioActionId(lesson));
        player.Scenarios[1] = -1;
        Assert.True(player.IsTutorialFinished);
        Assert.Null(player.FindScenario());
    }

    [Fact]
    public void Items_are_counted_up_to_999()
    {
        var data = GameData.Instance;
        data.AddItemCount(ItemType.ApHealItem, (int)ApHealItem.Type.Ap30, 999);
        data.AddApHealItem(ApHealItem.Type.Ap30, 1);
        Assert.Equal(999, data.GetApHealItemCount(ApHealItem.Type.Ap30));
        data.SpendApHealItem(ApHealItem.Type.Ap30, 1000);
        data.SpendItem(ItemType.ApHealItem, 3);
        Assert.Equal(998, data.GetItemCount(ItemType.ApHealItem, 3));
        Assert.False(data.ReceivableGachaTicket(GachaTicket.Type.HighRareLimited, 1000));
        data.SetLimitOvers(new Dictionary<LimitOver.Type, int> { [LimitOver.Type.ZORE800] = 2, [LimitOver.Type.Rare] = 1, [LimitOver.Type.HighRare] = 0 });
        Assert.Equal([LimitOver.Type.Rare, LimitOver.Type.ZORE800], data.GetHasLimitOvers().Keys);
    }

    [Fact]
    public void A_screen_explains_itself_once()
    {
        var data = GameData.Instance;
        Assert.True(data.SetVisited("Lab"));
        Assert.False(data.SetVisited("Lab"));
        Assert.True(data.FirstFollowPopupEnable);
        data.FirstFollowPopupEnable = false;
        Assert.False(data.FirstFollowPopupEnable);
        data.FirstViewEnable = false;
        Assert.False(data.SetVisited("Home"));
    }

    public void Dispose() => _game.Dispose();
}
