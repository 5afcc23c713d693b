/*
 * Tests the ship's bomb and the fever it can start, using a scripted battle with a running clock.
 * The tests charge the bomb by waiting or by setting its rate to 1, fire it through the button or
 * its handler, and then check damage, pause state and cool-downs at chosen moments. Several
 * assertions depend on the exact sum of the Run calls before them.
 */
using Orvane.Battles;

namespace Orvane.Tests;

public sealed class BombTests : IDisposable
{
    private readonly ScriptedBattle _battle = new();

    private static Battle Battle => Battle.Instance;
    private static BattleEnergy Energy => Battle.Energy;

    public void Dispose() => _battle.Dispose();

    /// <summary>The first ship takes 50 seconds to charge and reaches 55 % of the field with 1500 damage.</summary>
    [Fact]
    public void A_charged_bomb_hits_the_enemies_in_range_once_and_starts_recharging()
    {
        GameData.Instance.Player.GameStatus = GameStatus.PLAY;
        // Half of the 50 seconds gives a charge of 0.5, and the tap that follows must do nothing.
        _battle.Run(25);
        Assert.Equal(0.5f, Energy.BombChargeRate, 0.02f);
        _battle.Test.Tap("BombBtn");
        Assert.Equal((false, false), (Battle.BombEffect.IsPlaying, Battle.BombRange.IsShown));
        // Brings the total to 50.5 seconds, just past a full charge.
        _battle.Run(25.5);
        Assert.True(Battle.BombRange.IsShown);

        var mission = TestMissions.AddLimited(MissionGroup.DailyBombUse);
        var (near, far) = (_battle.Add(y: 1), _battle.Add(y: 4));
        // Starting far below zero damage keeps the enemy alive, so the whole hit can be measured.
        // The range checked below is 1500 plus or minus 10 %, which a second hit from the double
        // tap would exceed.
        near.StateManager.SetInitialDamageCount(-10_000);
        _battle.Test.Tap("BombBtn", times: 2);
        Assert.Equal((true, true, false), (Battle.BombEffect.IsPlaying, Battle.IsPause, Battle.BombRange.IsShown));
        _battle.Test.RunUntil(() => !Battle.BombEffect.IsPlaying);
        Assert.InRange(near.DamageCount + 10_000, 1350, 1650);
        Assert.Equal((0, false, false), (far.DamageCount, Battle.IsPause, FeverManager.IsInFever));
        Assert.Equal(0, Energy.BombChargeRate, 0.01f);
        Assert.Equal(1, mission.Value);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_pause_or_banner_that_ends_under_the_bomb_leaves_the_clock_stopped(bool isPause)
    {
        _battle.Run(1);
        Energy.SetInitialBombRate(1);
        Energy.OnPressBombButton();
        _battle.Run(0.2);
        if (isPause)
        {
            Battle.OnPressPause();
            _battle.Run(0.5);
            _battle.Test.Back();
        }
        else
        {
            _battle.Waves.ShowWaveWindow(0, 1, movingBackGround: false);
        }
        // With the pause, 2.2 seconds have passed since firing, and the bomb effect must still
        // hold the clock.
        _battle.Run(1.5);
        Assert.Equal((true, true), (Battle.BombEffect.IsPlaying, Battle.IsPause));
        _battle.Test.RunUntil(() => !Battle.BombEffect.IsPlaying);
        Assert.False(Battle.IsPause);
    }

    [Fact]
    public void The_bomb_cannot_be_fired_after_the_battle_is_over()
    {
        // The bomb is fully charged, so only the end of the battle can stop it from firing.
        Energy.SetInitialBombRate(1);
        Battle.FinishBattle(success: false, forceQuit: false, isIgnoreOver: false);
        Energy.OnPressBombButton();
        Assert.False(Battle.BombEffect.IsPlaying);
    }

    [Fact]
    public void With_fever_switched_on_a_bomb_freezes_enemies_and_lifts_cool_downs_for_five_seconds()
    {
        _battle.Run(1);
        FeverManager.Instance!.IsAvailable = true;
        var enemy = _battle.Add(y: 4);
        Energy.SetInitialBombRate(1);
        Energy.OnPressBombButton();
        _battle.Run(4);
        // Fever is called again while the first one is running and must not extend it: it still
        // shows 4.8 seconds after the bomb was fired and is gone at 5.3.
        FeverManager.Instance.Fever();
        Energy.IncreaseUnitTurnCount(Energy.CurrentCharacter!, useSkill: false);
        _battle.Run(0.8);
        Assert.Equal((true, 4f, 0f), (_battle.Test.Shows("Fever!!"), enemy.Body.Position.Y, Energy.GetRemainingCoolTime(0)));
        _battle.Run(0.5);
        Assert.False(_battle.Test.Shows("Fever!!"));
        Assert.True(enemy.Body.Position.Y < 4 && Energy.GetRemainingCoolTime(0) > 0);
    }

    [Fact]
    public void A_fever_aware_wait_does_not_count_the_fever()
    {
        var isOver = false;
        Battle.Start(WaitTwoSeconds());
        _battle.Run(1);
        FeverManager.Instance!.Fever();
        // The wait needs 2 seconds plus 5 of fever, 7 in all. It is unfinished at 6.9 and done at
        // 7.1.
        _battle.Run(5.9);
        Assert.False(isOver);
        _battle.Run(0.2);
        Assert.True(isOver);

        IEnumerator<Wait> WaitTwoSeconds()
        {
            yield return FeverManager.WaitForFixedTimeSecondsExceptFeverTime(2);
            isOver = true;
        }
    }
}
