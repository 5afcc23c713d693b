namespace Orvane.Tests;

public sealed class PlayerTests : IDisposable
{
    private readonly TestGame _game = TestGame.Empty();

    [Theory]
    [InlineData(5, 400, 7, 140)]
    [InlineData(0, 3600, 20, -1)]
    [InlineData(20, 0, 20, -1)]
    [InlineData(40, 1000, 40, -1)]
    public void AP_regenerates_one_point_every_three_minutes(int before, int seconds, int after, int untilNext)
    {
        var stamina = new Stamina { Value = before };
        _game.Game.Time.Date = _game.Game.Time.Date.AddSeconds(seconds);
        Assert.Equal((after, untilNext), (stamina.Value, stamina.WillChargeAfter()));
    }

    [Fact]
    public void Changing_AP_keeps_the_progress_towards_the_next_point()
    {
        var stamina = new Stamina { Value = 5 };
        _game.Game.Time.Date = _game.Game.Time.Date.AddSeconds(100);
        stamina.Value = 10;
        Assert.Equal(80, stamina.WillChargeAfter());
        Assert.Equal(_game.Game.Time.Date.AddSeconds(1800), Assert.Single(_game.Device.Notifications.Pending).Due);
        stamina.FullRecovery();
        Assert.Empty(_game.Device.Notifications.Pending);
    }

    [Fact]
    public void Serialised_AP_keeps_regenerating_and_remembers_its_daily_point()
    {
        var (stamina, copy) = (new Stamina { Value = 5 }, new Stamina());
        stamina.ChargeOnceDaily();
        _game.Game.Time.Date = _game.Game.Time.Date.AddSeconds(200);
        copy.Deserialize(MsgPack.Serializer.UnpackDictionary(MsgPack.Serializer.Pack(stamina.Serialize())));
        Assert.Equal((7, 160, false), (copy.Value, copy.WillChargeAfter(), copy.ChargeOnceDaily()));
    }

    [Fact]
    public void Setting_the_clock_back_does_not_reduce_AP()
    {
        var stamina = new Stamina { Value = 5 };
        _game.Game.Time.Date = _game.Game.Time.Date.AddDays(-1);
        Assert.Equal(5, stamina.Value);
    }

    [Fact]
    public void Recovery_can_exceed_the_maximum_AP_up_to_999()
    {
        var stamina = new Stamina { Value = 10 };
        stamina.Recovery(30);
        Assert.Equal(40, stamina.Value);
        stamina.Value = 995;
        stamina.FullRecovery();
        Assert.True(stamina.IsLimitedValue);
        Assert.Equal(999, stamina.Value);
    }

    [Theory]
    [InlineData(998, 5)]
    [InlineData(999, 10)]
    public void Diamonds_are_not_taken_when_AP_is_at_its_hard_limit(int ap, int diamondsLeft)
    {
        var player = GameData.Instance.Player;
        player.AddPricedCoin(10);
        player.Stamina.Value = ap;
        GameData.Instance.HealApWithPricedCoin();
        Assert.Equal((999, diamondsLeft), (player.Stamina.Value, player.PricedCoin));
    }

    [Fact]
    public void Experience_for_several_ranks_raises_each_and_fills_the_AP()
    {
        var player = GameData.Instance.Player;
        player.Stamina.Value = 3;
        player.Rank.Experience = 60 + 93 + 7;
        Assert.Equal((3, 7, 1, 0), (player.Rank.Value, player.Rank.Experience, player.Rank.PreviousRank, player.Rank.PreviousExperience));
        Assert.Equal(160, player.Rank.GainedExperience);
        Assert.Equal(22, player.Stamina.MaxValue);

        // Two ranks: 3 + 21, then + 22.
        Assert.Equal(46, player.Stamina.Value);
        player.Rank.Experience = 10_000_000;
        Assert.True(player.Rank.IsMaxRank);
        Assert.Equal(1, player.Rank.ExperienceRate);
        Assert.Equal(47, player.Rank.GetExeperienceByTotalRate(2.5f));
    }

    [Fact]
    public void Balances_never_exceed_the_cap_or_go_negative()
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
    public void The_login_bonus_resets_at_midnight_and_daily_missions_after_24_hours()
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
    public void A_tutorial_scenario_resumes_at_its_saved_step()
    {
        var player = new User();
        Assert.False(player.IsTutorialFinished);
        Assert.Null(player.FindScenario());
        player.Scenarios[1] = 0;
        var scenario = player.FindScenario()!;
        Assert.Equal((1, 1), (scenario.id, player.FindScenarioActionId(scenario)));
        player.Scenarios[1] = 12;
        Assert.Equal(12, player.FindScenarioActionId(scenario));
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
        data.SetLimitOvers(
            new Dictionary<LimitOver.Type, int> { [LimitOver.Type.ZORE800] = 2, [LimitOver.Type.Rare] = 1, [LimitOver.Type.HighRare] = 0 });
        Assert.Equal([LimitOver.Type.Rare, LimitOver.Type.ZORE800], data.GetHasLimitOvers().Keys);
    }

    [Fact]
    public void First_visit_introductions_are_shown_only_once()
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
