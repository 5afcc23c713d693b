using Orvane.Battles;

namespace Orvane.Tests;

public sealed class BattleFlowTests
{
    [Fact]
    public void Pausing_stops_the_battle_clock_and_game_time_and_lowers_the_frame_rate()
    {
        using var game = new BattleGame();
        var clock = BattleGame.Battle.BattleTime;
        var waited = false;
        BattleGame.Battle.Start(Wait2());
        var start = clock.ElapsedTime;
        game.Run(1);
        game.Test.Back();
        game.Run(5);
        Assert.True(game.Test.Shows("ポーズ"));
        Assert.Equal((0, true, false), (game.Test.Game.Time.Scale, clock.IsPause, waited));
        Assert.Equal(30, game.Test.Game.FrameRate.Target);

        game.Test.Back();
        game.Run(0.8);
        Assert.False(waited);
        game.Run(0.4);
        Assert.True(waited);
        Assert.Equal(2.2, clock.ElapsedTime - start, 0.1);
        Assert.Equal((1, 60), (game.Test.Game.Time.Scale, game.Test.Game.FrameRate.Target));

        IEnumerator<Wait> Wait2()
        {
            yield return new WaitForBattleTime(2);
            waited = true;
        }
    }

    [Fact]
    public void Minimising_the_window_pauses_the_battle()
    {
        using var game = new BattleGame();
        game.Test.Game.IsPaused = true;
        game.Run(1);
        game.Test.Game.IsPaused = false;
        game.Run(1);
        Assert.Equal((true, true), (game.Test.Shows("ポーズ"), BattleGame.Battle.IsPause));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_battle_begins_with_a_pause_if_it_was_left_during_its_opening_but_not_while_loading(bool hasOpened)
    {
        using var game = new BattleGame(prepare: _ => Game.Current.Routines.Start(Leave()));
        game.Run(1);
        Assert.Equal((hasOpened, hasOpened), (game.Test.Shows("ポーズ"), BattleGame.Battle.IsPause));

        IEnumerator<Wait> Leave()
        {
            yield return Wait.Until(() => Battle.HasInstance && Battle.Instance.BattleTime.IsStarted == hasOpened);
            Game.Current.IsPaused = true;
            yield return Wait.Frame;
            Game.Current.IsPaused = false;
        }
    }

    [Fact]
    public void A_grade_star_goes_out_when_its_time_is_exceeded()
    {
        using var game = new BattleGame();
        var gauge = BattleGame.Battle.BattleTime.TimeGauge;
        gauge.SetGradeClearTimes([100, 80, 60, 2]);
        game.Run(3);
        var stars = gauge.Object.Children.Single().Children.Select(star => star.Get<Picture>()!.Sprite).ToArray();
        Assert.Equal((true, false), (stars[0] == stars[1], stars[1] == stars[2]));
    }

    /// <summary>Treasure power 1 at full rate adds 3 per second to the ship's 28, and the bond adds 1.5 through the same effect.</summary>
    [Fact]
    public void Treasure_powers_and_bonds_both_raise_the_ships_income()
    {
        using var game = new BattleGame(prepare: data =>
        {
            BattleGame.SetDeck(data, [.. Asset.Load<BondBonusForm>(12)!.PartyIds]);
            foreach (var id in (int[])[1, 2, 3])
                data.TreasurePowers.Belongings[0].AddTreasure(new Treasure(id, rarity: 3));
        });
        Assert.Equal(32.5f, BattleGame.Battle.Energy.Status.moneySpeed, 0.01f);
    }

    [Fact]
    public void The_launcher_shows_a_skill_mark_only_for_a_cat_that_has_a_skill()
    {
        const int withoutSkill = 5, withSkill = 7;
        using var game = new BattleGame(prepare: data => BattleGame.SetDeck(data, withoutSkill, withSkill));
        var mark = BattleGame.Battle.SkillCountWindow!.Object;
        game.Run(0.5);
        Assert.False(mark.IsActive);
        game.Test.Tap("Slot1");
        Assert.True(mark.IsActive);
    }

    [Fact]
    public void Retiring_returns_to_the_chapter_list()
    {
        using var game = new BattleGame();
        game.Test.Tap("_pauseButton");
        game.Run(0.5);
        game.Test.Tap("RetireBtn");
        game.Run(0.5);
        game.Test.Tap("YesBtn");
        game.Run(1);
        Assert.True(game.Test.Shows("チャプター"));
        Assert.Equal((false, false, 1), (Battle.HasInstance, IBattle.HasInstance, game.Test.Game.Time.Scale));
    }

    [Fact]
    public void Enemies_without_life_are_removed_when_the_battle_is_lost()
    {
        using var game = new BattleGame();
        var battle = BattleGame.Battle;
        game.Test.RunUntil(() => battle.UnitManager.FindEnemies() is [{ StateManager.IsAppearing: false }, ..]);
        battle.UnitManager.FindEnemies()[0].StateManager.ExecuteDamage(Consts.MaxValue, strikeAttack: false, 0, hitStop: false);
        battle.FinishBattle(success: false, forceQuit: false, isIgnoreOver: false);
        game.Run(1);
        Assert.DoesNotContain(battle.UnitManager.FindEnemies(), enemy => enemy.Life < 1);
    }

    [Fact]
    public void Losing_the_ship_together_with_the_last_enemy_is_a_defeat()
    {
        const string enemy = """{"enemy": {"_enemy": 1, "_level": 3}, "instanceId": 1, "lane": 4, "appearTime": 0}""";
        using var battle = new ScriptedBattle($$"""[{"duration": 10, "fixedEnemies": [{{enemy}}]}]""");
        battle.Test.RunUntil(() => battle.Units.FindEnemies() is [{ StateManager.IsAppearing: false }]);
        battle.Units.FindEnemies()[0].IncreaseLife(-100_000);
        battle.Test.RunUntil(() => battle.Units.EnemyCount == 0);
        // The wave is over a frame after it was first asked.
        Assert.False(battle.Waves.WaveIsOver);
        DefenseLineUnit.Instance!.IncreaseLife(-100_000);
        battle.Test.Step();
        Assert.Equal((true, false), (ScriptedBattle.Battle.IsGameOver, ScriptedBattle.Battle.IsSuccess));
    }

    [Fact]
    public void A_paid_continue_restarts_the_same_wave()
    {
        using var game = new BattleGame(chapter: 12, player: "twenty-units");
        var battle = BattleGame.Battle;
        var ship = DefenseLineUnit.Instance!;
        var coins = GameData.Instance.Player.PricedCoin;
        game.Run(3);
        game.Launch(new(0, 1));
        game.Run(1);
        var struck = battle.UnitManager.FindEnemies()[0].UnitStateManager.DamageCount;
        Assert.True(struck > 0);

        battle.Energy.SetMoney(0, immediately: true);
        battle.Energy.isStarted = false;
        battle.Energy.DecreaseBeganBombChargeTime(20);
        var charge = battle.Energy.BombChargeRate;
        ship.IncreaseLife(-100_000);
        game.Test.RunUntil(() => game.Test.Shows("コンティニュー") && game.Test.Game.Events.IsOn);
        Assert.Equal((true, false, coins), (battle.IsGameOver, battle.IsSuccess, GameData.Instance.Player.PricedCoin));
        Assert.True(battle.UnitManager.Object.InChildren<ShipHull>()!.IsRunning);
        game.Run(0.5);
        game.Test.Tap("_continueBtn");
        game.Test.RunUntil(() => battle.IsPlay && !battle.IsPause);
        Assert.Equal(
            (1f, coins - 5, coins - 5),
            (ship.LifeRate, GameData.Instance.Player.PricedCoin, game.Test.Server.Players.Single().User.PricedCoin));
        Assert.Equal(0, battle.WaveManager.WaveIndex);
        Assert.Equal(charge, battle.Energy.BombChargeRate, 0.01f);
        Assert.DoesNotContain(battle.UnitManager.FindParties(), unit => !unit.IsDefenseLine);

        // Enemies respawn with the damage they had taken.
        game.Run(1);
        Assert.True(battle.UnitManager.FindEnemies()[0].UnitStateManager.DamageCount >= struck);
        Assert.Equal(battle.Energy.Status.initialMoney, battle.Energy.Money);
        battle.Energy.isStarted = true;
        Assert.NotNull(game.Play(new Random(1), rest: 2));
    }

    [Fact]
    public void A_battle_resumes_after_a_restart()
    {
        using var game = new BattleGame(TestGame.Start(player: "twenty-units"));
        var test = game.Test;
        test.Step(2);
        test.Game.Scene.Find<MainController>()!.StopRoutines();
        test.Unlock(2);
        test.Game.Routines.Start(BattleController.Challenge(new BattleParameter
        {
            questParameter = new NormalQuestParameter { Chapter = new Chapter(2) },
            sharedProperty =
                new() { ship = GameData.Instance.Ships.Current, parties = new() { [0] = GameData.Instance.Parties.Deck.Current } },
        }));
        test.RunUntil(() => LoadingPopupController.IsWaitingTap && Netplay.Client.Room is not null);
        test.Run(1);
        test.Tap("_blind");
        test.RunUntil(() => Battle.HasInstance && Battle.Instance.IsPlay);
        var player = new Random(2);
        while (BattleGame.Battle.WaveManager.WaveIndex == 0)
            game.Play(player, rest: 2, seconds: 3);
        var cats = BattleData.Instance.FieldParties.Count + 1;
        var money = BattleData.Instance.Money;

        test.Restart();
        test.Step(2);
        test.Game.Scene.Find<MainController>()!.StopRoutines();
        BattleController.Restore();
        test.RunUntil(() => Battle.HasInstance && Battle.Instance.IsPlay);
        test.Run(0.1);
        var battle = BattleGame.Battle;
        Assert.Equal((true, 1, cats), (battle.IsRestored, battle.WaveManager.WaveIndex, battle.UnitManager.PartyUnitCount));
        Assert.InRange(battle.Energy.Money, money, money + 10);
        test.Run(5);
        Assert.True(battle.UnitManager.EnemyCount > 0);
    }

    [Fact]
    public void A_victory_cannot_be_overridden_by_a_later_defeat()
    {
        using var game = new BattleGame();
        var battle = BattleGame.Battle;
        battle.FinishBattle(success: true, forceQuit: false, isIgnoreOver: false);
        battle.FinishBattle(success: false, forceQuit: false, isIgnoreOver: false);
        NetplayMessageManager.Instance.ServePropertyTo(Rooms.Audience.All, MessageKey.FinishBattle, false, false);
        game.Run(0.5);
        Assert.Equal((true, true, 0.2f), (battle.IsGameOver, battle.IsSuccess, (float)game.Test.Game.Time.Scale));
        game.Run(4);
        Assert.True(game.Test.Shows("ステージクリア"));
        game.Test.RunUntil(() => !MusicManager.IsPlaying);
        game.Run(0.5);
        Assert.True(game.Test.Shows("チャプター"));
    }

    [Theory]
    [InlineData("wave")]
    [InlineData("boss")]
    [InlineData("cut-in")]
    public void A_banner_does_not_restart_the_clock_of_a_battle_that_ended_under_it(string banner)
    {
        using var game = new BattleGame();
        var battle = BattleGame.Battle;
        game.Run(1);
        if (banner == "wave")
            battle.WaveManager.ShowWaveWindow(0, 1, movingBackGround: false);
        else if (banner == "boss")
            battle.Object.InChildren<BossAppearance>(includeInactive: true)!.TryShow("ボス", level: 1, icon: null);
        else
            battle.PlaySkillCutIn(slot: 0, completed: () => { });
        var endTime = battle.BattleTime.ElapsedTime;
        battle.FinishBattle(success: true, forceQuit: false, isIgnoreOver: false);
        game.Run(5);
        Assert.Equal(endTime, battle.BattleTime.ElapsedTime);
    }

    [Fact]
    public void The_ships_life_is_written_on_its_bar_so_that_both_shake_together()
    {
        using var game = new BattleGame();
        game.Run(1);
        var ship = DefenseLineUnit.Instance!;
        Assert.Equal($"{ship.Life}/{ship.TotalLife}", ship.Controller.LifeGauge!.Object.InChildren<Text>()?.Content);
    }

    /// <summary>Children read up to 8 characters a second, and the fight stands still meanwhile.</summary>
    [Fact]
    public void Every_skill_can_be_read_during_its_cut_in()
    {
        using var game = new BattleGame();
        var battle = BattleGame.Battle;
        game.Run(1);
        battle.PlaySkillCutIn(slot: 0, completed: () => { });
        var text = battle.Object.InChildren<CutIn>()!.Object.AllInChildren<Text>(includeInactive: true).Last();
        game.Test.RunUntil(() => text.Object.ActiveSelf);
        var shownAt = game.Test.Game.Time.Real;
        game.Test.RunUntil(() => !text.Object.ActiveSelf);
        var seconds = game.Test.Game.Time.Real - shownAt;
        Assert.All(Asset.LoadAll<SkillForm>(), skill => Assert.InRange(skill.Summary.Length, 1, 8 * seconds));
    }

    /// <summary>A guest's cut-in may be on its way when the master pauses.</summary>
    [Fact]
    public void A_cut_in_that_arrives_during_a_pause_waits_for_its_end()
    {
        using var game = new BattleGame();
        var battle = BattleGame.Battle;
        game.Run(1);
        battle.OnPressPause();
        game.Run(0.5);
        NetplayMessageManager.Instance.ServePropertyTo(Rooms.Audience.All, MessageKey.SkillCutIn, 0);
        game.Run(5);
        Assert.Equal((true, true), (battle.CutinIsPlaying, battle.IsPause));
        game.Test.Back();
        game.Run(3);
        Assert.Equal((false, false, 1), (battle.CutinIsPlaying, battle.IsPause, game.Test.Game.Time.Scale));
    }

    [Fact]
    public void A_cut_in_that_arrives_after_the_victory_is_not_played()
    {
        using var game = new BattleGame();
        BattleGame.Battle.FinishBattle(success: true, forceQuit: false, isIgnoreOver: false);
        game.Run(0.5);
        NetplayMessageManager.Instance.ServePropertyTo(Rooms.Audience.All, MessageKey.SkillCutIn, 0);
        game.Run(2);
        Assert.Equal(1, game.Test.Game.Time.Scale);
    }

    [Fact]
    public void Leaving_a_paused_battle_turns_the_tap_effect_back_on()
    {
        using var game = new BattleGame();
        BattleGame.Battle.OnPressPause();
        game.Run(0.5);
        Assert.False(TapEffect.Instance!.IsEnabled);
        BattleGame.Battle.Quit();
        game.Run(1);
        Assert.True(TapEffect.Instance.IsEnabled);
    }

    [Fact]
    public void Leaving_during_a_cut_in_restores_the_time_scale()
    {
        using var game = new BattleGame();
        var ended = 0;
        var cutIn = BattleGame.Battle.Object.InChildren<CutIn>(includeInactive: true)!;
        cutIn.Play(GameData.Instance.Parties.Deck.Current[0]!, () => ended++);
        cutIn.Play(GameData.Instance.Parties.Deck.Current[1]!, () => ended += 10);
        game.Run(2.5);
        Assert.Equal((1, 1, false), (ended, game.Test.Game.Time.Scale, BattleGame.Battle.BattleTime.IsPause));

        cutIn.Play(GameData.Instance.Parties.Deck.Current[0]!, null);
        game.Run(0.5);
        Assert.True(game.Test.Game.Time.Scale < 0.02);
        BattleGame.Battle.Quit();
        game.Run(0.5);
        Assert.Equal(1, game.Test.Game.Time.Scale);
    }
}
