using System.Numerics;
using Orvane.Battles;

namespace Orvane.Tests;

/// <summary>The skills and ship powers of the content that need the physics, the motions or the ship of a real battle.</summary>
public sealed class PowerTests
{
    private const int PlantCat = 4;
    private const int FireCat = 7;
    private const int Stalker = 22;
    private const int Nurse = 26;
    private const int Hoarder = 37;
    private const int SturdyLevel = 40;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_homing_skill_turns_a_miss_into_a_hit(bool useSkill)
    {
        using var field = new ScriptedBattle(prepare: data => BattleGame.SetDeck(data, Stalker));
        var enemy = field.Add(x: -3, y: 4, level: SturdyLevel);
        var cat = Launch(slot: 0, Vector2.UnitY, useSkill);
        field.Run(0.5);
        Assert.Equal(useSkill, cat.GetStrikeAttackedCount(enemy) > 0);
    }

    [Fact]
    public void A_special_attack_follows_the_first_strike_once_and_is_four_times_as_strong()
    {
        using var field = new ScriptedBattle(prepare: data => BattleGame.SetDeck(data, Hoarder));
        var enemy = field.Add(y: 0, level: SturdyLevel);
        enemy.Freeze(60);
        var cat = Launch(slot: 0, Vector2.UnitY, useSkill: true);
        field.Test.RunUntil(() => cat.State == UnitStateType.Combat);
        Assert.Equal(1, cat.TotalStrikeAttackedCount);

        var (special, normal) = (NextDamage(), NextDamage());
        Assert.InRange(special / normal, 3.2, 4.9);

        double NextDamage()
        {
            var before = enemy.Life;
            field.Test.RunUntil(() => enemy.Life < before);
            return before - enemy.Life;
        }
    }

    [Fact]
    public void A_curing_skill_ends_the_poison_of_the_friend_that_it_touches()
    {
        using var field = new ScriptedBattle(prepare: data => BattleGame.SetDeck(data, FireCat, Nurse));
        var patient = PartyUnit.Create(ScriptedBattle.Battle.GetCharacter(0)!.SpecForm, Vector2.Zero, 0, Vector2.Zero, useSkill: false)!;
        field.Test.RunUntil(() => patient.State == UnitStateType.Combat);
        patient.AddStatusEffects(
            null, [Asset.Load<StatusEffectForm>(201)], 0.1f, StatusEffect.UseType.Magic, StatusEffectForm.CallOnMethod.Start);
        field.Test.RunUntil(() => patient.Life < patient.TotalLife);

        Launch(slot: 1, Vector2.UnitY, useSkill: true);
        field.Run(2.5);
        Assert.Equal(patient.TotalLife, patient.Life);
    }

    [Theory]
    [InlineData(201)]
    [InlineData(202)]
    public void Poison_acts_every_second_however_often_it_is_applied(int id)
    {
        using var arena = new Arena();
        var enemy = arena.AddEnemy();
        var losses = new List<int>();
        for (var i = 0; i < 10; i++)
        {
            // The first application is the strongest.
            Apply(enemy, id, i == 0 ? 0.02f : 0.01f);
            losses.AddRange(arena.Watch(0.5, enemy)[0]);
        }
        Assert.Equal([6000, 6000, 6000, 6000, 6000], losses);
    }

    [Theory]
    [InlineData(205)]
    [InlineData(206)]
    public void A_boost_is_replaced_only_by_a_stronger_one(int id)
    {
        using var arena = new Arena();
        var cat = arena.AddCat();
        float[] strengths = [1.5f, 1.25f, 2, 1.5f];
        Assert.Equal([1.5f, 1.5f, 2, 2], strengths.Select(strength =>
        {
            Apply(cat, id, strength);
            return id == 205 ? cat.Status.combatAttack / 300f : 2 / cat.Status.combatAttackInterval;
        }));

        // The same strength once more makes the boost last longer.
        arena.Run(8);
        Apply(cat, id, 2);
        arena.Run(8);
        Assert.Contains(cat.StateManager.StatusEffectManager.StatusEffects, effect => effect.Form!.id == id);
    }

    [Theory]
    [InlineData(PlantCat, 1.15)]
    [InlineData(FireCat, 1)]
    public void A_ships_ability_strengthens_the_cats_of_its_element(int id, double factor)
    {
        using var field = new ScriptedBattle(prepare: data =>
        {
            BattleGame.SetDeck(data, id);
            data.Ships.Switch(data.Ships.Add(2));
        });
        var cat = Launch(slot: 0, Vector2.UnitY, useSkill: false);
        field.Run(0.1);
        Assert.Equal(factor, (double)cat.Status.combatAttack / cat.StateManager.OriginalStatus!.combatAttack, 0.02);
    }

    [Fact]
    public void Two_treasure_powers_both_add_to_the_ships_life()
    {
        using var field = new ScriptedBattle(prepare: data =>
        {
            data.TreasurePowers.AddTreasure(new Treasure(1, TreasureRarityType.Gold));
            data.TreasurePowers.Add(5).AddTreasure(new Treasure(13, TreasureRarityType.Gold));
        });
        // 7.5 % each, on the first ship's 4000.
        Assert.InRange(DefenseLineUnit.Instance!.TotalLife, 4600, 4625);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    [InlineData(6)]
    public void A_ship_begins_the_battle_with_the_values_that_were_forecast(int ship)
    {
        DefenseLineStatus forecast = null!;
        using var field = new ScriptedBattle(prepare: data =>
        {
            // These cats have a bond that adds to the first money.
            BattleGame.SetDeck(data, 12, 13, 36);
            data.Ships.Switch(data.Ships.Add(ship));
            data.TreasurePowers.AddTreasure(new Treasure(1, TreasureRarityType.Gold));
            data.TreasurePowers.Add(2).AddTreasure(new Treasure(4, TreasureRarityType.Gold));
            forecast = DefenseLineStatus.Forecast(
                data.Ships.Current!, new Chapter(1), data.Parties.Deck.Current, data.TreasurePowers.CalculateEffects());
        });
        var (status, own) = (DefenseLineUnit.Instance!.Status!, GameData.Instance.Ships.Current!);
        Assert.Equal((status.life, status.initialMoney), (forecast.life, forecast.initialMoney));
        Assert.Equal(own.InitialMoney + 60 + 45, forecast.initialMoney);
        Assert.True(forecast.life > own.Life);
    }

    private static void Apply(Unit unit, int id, float strength) => Arena.Apply(unit, Asset.Load<StatusEffectForm>(id)!, strength);

    private static PartyUnit Launch(int slot, Vector2 direction, bool useSkill) =>
        PartyUnit.Create(ScriptedBattle.Battle.GetCharacter(slot)!.SpecForm, new Vector2(0, -2), slot, direction, useSkill)!;
}
