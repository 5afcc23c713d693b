using System.Numerics;
using Orvane.Battles;
using Orvane.Battles.Items;

namespace Orvane.Tests;

public sealed class ComboTests
{
    [Fact]
    public void A_combo_mission_advances_once_per_battle_when_an_own_hit_reaches_its_length()
    {
        LimitedMission five = null!, nine = null!;
        using var battle = new BattleGame(prepare: _ => (five, nine) = (Mission("5"), Mission("9")));
        var combo = Battle.Instance.Combo;
        combo.Increase(4);
        combo.Increase(1, isMine: false);
        Assert.Equal(0, five.Value);
        combo.Increase(1);
        combo.Increase(1);
        Assert.Equal((1, 0), (five.Value, nine.Value));

        static LimitedMission Mission(string length) => TestMissions.AddLimited(MissionGroup.LimitedMaxCombo, option: length);
    }

    [Fact]
    public void Hits_less_than_a_second_apart_form_a_chain_that_drops_one_item()
    {
        using var battle = new ScriptedBattle();
        var combo = Battle.Instance.Combo;
        var ownCounts = new List<int>();
        combo.OwnHitCounted.Add(ownCounts.Add);
        for (var i = 0; i < 2; i++)
        {
            Battle.Instance.IncreaseStrikeAttackHit(1);
            Assert.Equal((1, false), (combo.Count, battle.Test.Shows("コンボ")));
            battle.Run(1.2);
        }

        Battle.Instance.IncreaseStrikeAttackHit(5);
        battle.Run(0.8);
        combo.Increase(40, isMine: false);
        battle.Run(0.8);
        Assert.Equal((45, true, 0), (combo.Count, battle.Test.Shows("コンボ"), CountItems()));
        battle.Run(0.4);
        Assert.Equal((0, true, 1), (combo.Count, battle.Test.Shows("コンボ"), CountItems()));
        battle.Run(4);
        Assert.Equal((false, 1), (battle.Test.Shows("コンボ"), CountItems()));
        battle.Run(8);
        Assert.Equal(0, CountItems());
        Assert.Equal([5], ownCounts);

        int CountItems() => battle.Units.Object.Children.Count(child => child.Get<Heal>() is not null);
    }

    [Theory]
    [InlineData(3.4f, -1, true)]
    [InlineData(3.4f, 2, false)]
    [InlineData(0, -1, false)]
    public void The_counter_moves_to_the_other_side_if_it_would_cover_a_new_item(float x, float y, bool moves)
    {
        using var battle = new ScriptedBattle();
        var counter = Battle.Instance.Combo.Object;
        var home = counter.LocalPosition.X;
        Netplay.Objects.Instantiate(Heal.TemplatePath, new Vector3(x, y, 0), Quaternion.Identity);
        for (var frame = 0; frame < 30; frame++)
        {
            battle.Test.Step();
            // Further out, its text would leave the screen.
            Assert.InRange(counter.LocalPosition.X, -home - 0.01f, home + 0.01f);
        }
        Assert.Equal(moves ? -home : home, counter.LocalPosition.X, 1);
    }

    /// <summary>Nine hits: 9/45 for a heal, then 9/30 of the rest for a little heal, then 9/45 of the rest for each other kind.</summary>
    [Theory]
    [InlineData(Heal.TemplatePath, 0.2)]
    [InlineData(LittleHeal.TemplatePath, 0.24)]
    [InlineData(SpeedUp.TemplatePath, 0)]
    [InlineData(QuickCharge.TemplatePath, 0.112)]
    [InlineData(SkillMax.TemplatePath, 0.09)]
    public void Items_are_drawn_in_order_and_a_threshold_of_zero_never_drops(string item, double chance)
    {
        var ship = new DefenseLineStatus
        {
            maxThresholdHitForHeal = 45,
            maxThresholdHitForLittleHeal = 30,
            maxThresholdHitForQuickCharge = 45,
            maxThresholdHitForSkillMax = 45,
        };
        var random = new Random(1);
        Assert.Equal(chance, Enumerable.Range(0, 20_000).Average(_ => Combo.DrawItem(9, ship, random) == item ? 1 : 0), 0.01);
    }
}
