using System.Numerics;
using Orvane.Battles;
using Orvane.Battles.Items;

namespace Orvane.Tests;

public sealed class BattleItemTests : IDisposable
{
    private readonly ScriptedBattle _battle = new();

    private static BattleEnergy Energy => Battle.Instance.Energy;

    public void Dispose() => _battle.Dispose();

    /// <summary>The ship has 4000 life.</summary>
    [Theory]
    [InlineData(Heal.TemplatePath, 1000, 3800)]
    [InlineData(Heal.TemplatePath, 100, 4000)]
    [InlineData(LittleHeal.TemplatePath, 1000, 3320)]
    public void A_heal_restores_a_share_of_the_ship_up_to_its_full_life(string item, int damage, int life)
    {
        GameData.Instance.Player.GameStatus = GameStatus.PLAY;
        var mission = TestMissions.AddLimited(MissionGroup.DailyHealItemGot);
        DefenseLineUnit.Instance!.IncreaseLife(-damage);
        Collect(item, Launch(slot: 0));
        Assert.Equal(life, DefenseLineUnit.Instance.Life);
        Assert.Equal(1, mission.Value);
    }

    [Fact]
    public void A_quick_charge_adds_to_the_bomb()
    {
        Collect(QuickCharge.TemplatePath, Launch(slot: 0));
        Assert.Equal(0.3f, Energy.BombChargeRate, 0.02f);
    }

    [Fact]
    public void A_skill_charge_fills_the_slot_of_the_collecting_cat_once_and_nothing_for_a_summoned_cat()
    {
        Collect(SkillMax.TemplatePath, PartyUnit.Create(Asset.Load<PartyForm>(1)!, 0, default, Vector2.UnitY * 0.2f, false, level: 1)!);
        Assert.All(Energy.UnitCreators.Values, creator => Assert.Equal(0, creator.SpawnedCount));
        _battle.Units.DestroyParties(exceptingDefenseLine: true);

        Collect(SkillMax.TemplatePath, Launch(slot: 2));
        var party = Energy.GetCharacter(2)!;
        var creator = Energy.UnitCreators[party];
        Assert.Equal((0, 1 + party.SkillChargeTurnCount), (creator.RemainingSkillChargeCount, creator.SpawnedCount));
    }

    [Fact]
    public void A_speed_up_makes_the_cat_faster_than_its_launch()
    {
        var cat = Launch(slot: 0);
        Collect(SpeedUp.TemplatePath, cat);
        Assert.True(cat.Velocity.Y > 0.2f * cat.Status.strikeVelocity);
    }

    [Fact]
    public void A_landed_cat_does_not_collect_items()
    {
        var cat = PartyUnit.Create(Energy.GetCharacter(0)!.SpecForm, new(0, 2), slotId: 0, Vector2.Zero, useSkill: false)!;
        _battle.Test.RunUntil(() => cat.State == UnitStateType.Combat);
        var item = Drop(Heal.TemplatePath);
        _battle.Run(1);
        Assert.True(item.IsAlive());
    }

    [Fact]
    public void A_scheduled_collider_is_enabled_between_its_two_times()
    {
        var owner = new GameObject("scheduled");
        var collider = owner.Add<CircleCollider>();
        owner.Add<ColliderScheduler>();
        foreach (var (seconds, isEnabled) in ((double, bool)[])[(0.4, false), (0.2, true), (2.3, true), (0.2, false)])
        {
            _battle.Run(seconds);
            Assert.Equal(isEnabled, collider.IsEnabled);
        }
    }

    private static GameObject Drop(string path) => Netplay.Objects.Instantiate(path, new(0, 2, 0), Quaternion.Identity)!;

    private static PartyUnit Launch(int slot) =>
        PartyUnit.Create(Energy.GetCharacter(slot)!.SpecForm, default, slot, Vector2.UnitY * 0.2f, useSkill: false)!;

    private void Collect(string path, PartyUnit cat)
    {
        var item = Drop(path);
        _battle.Test.RunUntil(() => !item.IsAlive(), frames: 30);
        Assert.Equal(UnitStateType.Strike, cat.State);
    }
}
