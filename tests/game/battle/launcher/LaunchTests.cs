using System.Numerics;
using Orvane.Battles;
using Orvane.Netplays;
using Orvane.Rooms;

namespace Orvane.Tests;

public sealed class LaunchTests : IDisposable
{
    /// <summary>A screen point inside the drag area.</summary>
    private static readonly Vector2 Finger = new(320, 600);

    private readonly BattleGame _game = new();

    private static Battle Battle => Battle.Instance;
    private static BattleEnergy Energy => Battle.Energy;
    private static List<PartyUnit> Flying => Battle.UnitManager.FindStrikingParties();

    [Fact]
    public void A_pull_launches_the_selected_cat_in_the_opposite_direction_in_the_same_frame()
    {
        Energy.SetMoney(500, immediately: true);
        _game.Test.Tap("Slot2");
        var party = Energy.GetCharacter(2)!;
        Pull(new(-30, -100));
        var cat = Assert.Single(Flying);
        Assert.Equal((2, party.Id), (cat.SlotId, cat.Party.Id));
        Assert.Equal(Vector2.Normalize(new(30, 100)), Vector2.Normalize(cat.Velocity), new Near(0.001f));
        Assert.InRange(cat.Body.Position.Y, -3.6f, -2);
        Assert.InRange(Energy.Money, 500 - party.Status.cost, 506 - party.Status.cost);
        Assert.Equal(1, Energy.UnitCreators[party].SpawnedCount);

        // The cool-down blocks a second launch even with enough money.
        Energy.SetMoney(500, immediately: true);
        Pull(new(-30, -100));
        Assert.Single(Flying);
        _game.Run(party.Status.spawnInterval);
        Pull(new(-30, -100));
        Assert.Equal(2, Energy.UnitCreators[party].SpawnedCount);
    }

    [Theory]
    [InlineData("weak", 500, -45)]
    [InlineData("a swipe up", 500, 200)]
    [InlineData("poor", 60, -150)]
    public void An_invalid_pull_launches_nothing_and_costs_nothing(string why, int money, float y)
    {
        Energy.SetMoney(money, immediately: true);
        Pull(new(0, y));
        Assert.True(Flying.Count == 0, $"It was {why}.");
        Assert.InRange(Energy.Money, money, money + 6);
    }

    [Fact]
    public void A_pull_that_another_window_interrupts_launches_nothing_and_no_longer_aims()
    {
        Energy.SetMoney(500, immediately: true);
        var input = _game.Test.Game.Input;
        input.Down(0, Finger);
        input.Move(0, Finger - new Vector2(0, 150));
        _game.Test.Step();
        input.LoseFocus();
        _game.Test.Step();
        input.Move(0, Finger - new Vector2(0, 100));
        input.Up(0, Finger - new Vector2(0, 100));
        _game.Test.Step();
        Assert.Empty(Flying);
        Pull(new(0, -150));
        Assert.Single(Flying);
    }

    /// <param name="missing">Seconds of income.</param>
    [Theory]
    [InlineData(0.2f, true)]
    [InlineData(0.4f, false)]
    public void A_launch_may_come_a_quarter_of_a_second_early(float missing, bool isLaunched)
    {
        Energy.isStarted = false;
        var cost = Energy.CurrentCharacter!.Status.cost;
        Energy.SetMoney(cost - missing * Energy.Status.moneySpeed, immediately: true);
        Pull(new(0, -150));
        Assert.Equal(isLaunched, Flying.Count == 1);
        Assert.Equal(isLaunched, Energy.Money < 0);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_armed_skill_is_used_by_the_next_launch_and_starts_recharging(bool isAnotherOneShown)
    {
        GameData.Instance.Player.GameStatus = GameStatus.PLAY;
        var mission = TestMissions.AddLimited(MissionGroup.DailySkillUse);
        var party = Energy.CurrentCharacter!;
        var creator = Energy.UnitCreators[party];
        Energy.SetMoney(500, immediately: true);
        _game.Test.Tap("Slot0");
        Assert.False(creator.RequestUseSkill);
        Energy.ChargeSkillFull(0);
        _game.Test.Tap("Slot0");
        Assert.True(creator.RequestUseSkill);

        if (isAnotherOneShown)
            Battle.PlaySkillCutIn(1, () => { });
        Battle.EnableArrowForcibly = true;
        Pull(new(0, -150));
        Assert.Equal(isAnotherOneShown, Flying.Count == 1);
        _game.Test.RunUntil(() => Flying.Count == 1 && !Battle.CutinIsPlaying);
        Assert.Equal((false, party.SkillChargeTurnCount, 1), (creator.RequestUseSkill, creator.RemainingSkillChargeCount, mission.Value));
        Assert.All(Battle.DuverePanel.Units, unit => Assert.True(unit.Object.Get<DownButton>()!.IsEnabled));
        Assert.Contains(((IUnit)Flying[0]).StatusEffects, effect => effect.useType == StatusEffect.UseType.Skill);
    }

    /// <summary>The ship counts towards the limit of 30.</summary>
    [Theory]
    [InlineData(29, 1)]
    [InlineData(30, 0)]
    public void A_full_field_refuses_a_launch(int cats, int launches)
    {
        for (var i = 0; i < cats; i++)
            PartyUnit.Create(Asset.Load<PartyForm>(1)!, 0, new(3, 0), Vector2.Zero, useSkill: false, level: 1);
        Energy.SetMoney(500, immediately: true);
        Pull(new(0, -150));
        Assert.Equal(launches, Energy.UnitCreators[Energy.CurrentCharacter!].SpawnedCount);
    }

    [Fact]
    public void A_player_can_select_only_their_own_slots()
    {
        var (other, me) = (new RoomPlayer(1, new("other", "1")), new RoomPlayer(2, new("me", "2")));
        Battle.DuverePanel.SetAuthority([other, me], me);
        Assert.Equal(["other", "other", "other", "me", "me", "me"], Battle.DuverePanel.Units.Select(unit => unit.PlayerId));
        Assert.Equal(3, Battle.DuverePanel.GetMinAuthorizedSlot());
        _game.Test.Tap("Slot4");
        _game.Test.Tap("Slot1");
        Assert.Equal(4, Battle.DuverePanel.CurrentSlot);
    }

    [Fact]
    public void Cats_answer_one_at_a_time_and_walls_sound_softer_as_a_cat_slows_down()
    {
        Energy.SetMoney(500, immediately: true);
        _game.Test.Tap("Slot2");
        var answer = Assert.Single(Playing("voices/unit_", "voices/cat_"));
        _game.Test.Tap("Slot1");
        Assert.NotEqual(answer, Assert.Single(Playing("voices/unit_", "voices/cat_")));
        Pull(new(-150, -10));
        Assert.Single(Playing("voices/unit_", "voices/cat_"));

        var bounces = new List<string>();
        while (Flying.Count > 0)
        {
            bounces.AddRange(Playing("effects/wall_").Except(bounces));
            _game.Test.Step();
        }
        Assert.Equal(["effects/wall_fast", "effects/wall_middle", "effects/wall_slow"], bounces);

        string[] Playing(params string[] kinds) =>
            [.. _game.Test.Game.Sound.Playing.Select(clip => clip.Name).Where(name => kinds.Any(name.StartsWith))];
    }

    [Fact]
    public void The_launcher_streams_its_aim_and_sends_nothing_at_rest()
    {
        Energy.isStarted = false;
        _game.Run(0.5);
        var mine = Battle.UnitSpawner!;
        var theirs = Netplay.Objects.Instantiate(UnitSpawner.TemplatePath, new(0, 20, 0), Quaternion.Identity)!.Get<UnitSpawner>()!;
        _game.Test.Step();
        Replicate();
        Assert.Null(StreamOf(mine).Write());
        Assert.Equal((mine.CurrentSlot, mine.PlayerId, true), (theirs.CurrentSlot, theirs.PlayerId, theirs.IsActiveArrow));

        _game.Test.Game.Input.Down(0, Finger);
        _game.Test.Step();
        _game.Test.Game.Input.Move(0, Finger - new Vector2(0, 100));
        _game.Test.Step();
        Replicate();
        Assert.NotEqual(Vector2.Zero, mine.Pull);
        Assert.Equal(mine.Arrow.LocalScale, theirs.Arrow.LocalScale);

        void Replicate() => StreamOf(theirs).Read(StreamOf(mine).Write()!, time: 1);
        static INetplayStream StreamOf(UnitSpawner spawner) => spawner.Object.Get<UnitSpawnerNetplayController>()!;
    }

    [Fact]
    public void Kill_money_arrives_with_its_coins_and_is_capped_by_the_ship()
    {
        Energy.isStarted = false;
        Energy.SetMoney(100, immediately: true);
        Energy.IncreaseMoney(25, new(0, 3, 0));
        _game.Run(0.9);
        Assert.Equal(100, Energy.Money);
        _game.Run(1.3);
        Assert.Equal(125, Energy.Money);

        Energy.SetMoney(Energy.Status.moneyCapacity - 5, immediately: true);
        Energy.IncreaseMoney(100, default);
        _game.Run(2.2);
        Assert.Equal(Energy.Status.moneyCapacity, Energy.Money);
    }

    public void Dispose() => _game.Dispose();

    private void Pull(Vector2 by) => _game.Test.Drag(Finger, Finger + by, seconds: 0.1);

    private sealed class Near(float distance) : IEqualityComparer<Vector2>
    {
        public bool Equals(Vector2 a, Vector2 b) => Vector2.Distance(a, b) < distance;
        public int GetHashCode(Vector2 value) => 0;
    }
}
