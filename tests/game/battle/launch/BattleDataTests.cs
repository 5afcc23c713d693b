/*
 * Checks what a battle keeps across a save. The first test sends a cat through FieldParty and
 * SerializeUtil and restores it onto a fresh unit; the other two work on the shared
 * BattleData.Instance, one of them across restarts of the game.
 */
namespace Orvane.Tests;

public sealed class BattleDataTests
{
    [Fact]
    public void A_saved_cat_is_restored_with_its_life_and_effects()
    {
        using var ground = new PhysicsBattle();
        var cat = ground.AddCat(new(2, -1), record: """{ "id": 1003 }""");
        // Effect 121 at 1.5 turns this 10 into 15.
        cat.UnitStateManager.OriginalStatus!.combatAttack = 10;
        var healing = FakeBattle.Record<StatusEffectForm>("""{ "id": 104, "kind": "HealInterval", "_interval": 5, "_targetType": "Me" }""");
        cat.UnitStateManager.AddStatusEffectsOriginally(
            null, [Asset.Load<StatusEffectForm>(317), Asset.Load<StatusEffectForm>(121), healing],
            [2, 1.5f, 0.1f], new StatusEffect.UseType[3]);
        cat.UnitStateManager.CallOnStart();
        // Effect 317 has doubled the life to 2000, so 300 remain. That doubling must be restored
        // too, or the full life would not be 2000.
        cat.IncreaseLife(-1700);

        var saved = (FieldParty)SerializeUtil.Deserialize(SerializeUtil.Serialize(new FieldParty(cat)))!;
        Assert.Equal((new(2, -1), 1003), (saved.GetPosition(), saved.Form!.id));

        var again = ground.AddCat(saved.GetPosition());
        saved.Restore(again);
        Assert.Equal((2000, 300, 15), (again.Status.life, again.Life, again.Status.combatAttack));
        // Passes the healing interval of 5 once: 300 + 0.1 * 2000 = 500.
        ground.ElapsedTime += 6;
        ground.Run(0.1);
        Assert.Equal(500, again.Life);
    }

    [Fact]
    public void Wave_start_times_are_recorded_in_sequence()
    {
        using var test = TestGame.Empty();
        var data = BattleData.Instance;
        Assert.Equal((0, 0f), (data.WaveIndex, data.ElapsedTime));
        data.SetWaveStartTime(0, 1);
        data.SetWaveStartTime(5, 30);
        data.SetWaveStartTime(0, 2);
        // The jump to 5 counts as the next wave, 1, and the later call for wave 0 changes nothing.
        Assert.Equal((1, 30f), (data.WaveIndex, data.ElapsedTime));
        data.DeadFixedEnemyInstances.UnionWith([-1, 4]);
        Assert.Equal((false, true), (data.IsDeadFixedEnemy(-1), data.IsDeadFixedEnemy(4)));
    }

    [Fact]
    public void A_lost_battle_cannot_be_resumed()
    {
        using var test = TestGame.Empty();
        BattleData.Instance.SetWaveStartTime(0, 1);
        BattleData.Instance.SetWaveStartTime(1, 40);
        BattleData.Instance.Save(isUpdatingBattleDataBeforeSaving: false);
        test.Restart();
        // Shows that the save was really loaded, so the 0 after GameOver is not just an empty
        // start.
        Assert.Equal(1, BattleData.Instance.WaveIndex);
        BattleData.Instance.GameOver();
        test.Restart();
        Assert.Equal(0, BattleData.Instance.WaveIndex);
    }
}
