/*
 * Checks what damage does to enemies: the amount dealt, knockback and armour, and the removal,
 * recording and reward that follow defeat. The tests act on enemies of a ScriptedBattle and then
 * read their state, the ids in BattleData.DeadFixedEnemyInstances and the player's money. Removal
 * is handled while the battle runs, so a short Run comes between a defeat and its checks.
 */
using Orvane.Rooms;
using static Orvane.UnitStatus;

namespace Orvane.Tests;

public sealed class EnemyDamageTests
{
    /// <summary>
    /// The last two columns are the knockback count and whether the enemy freezes. A strike adds
    /// the given 0.5, but a bomb adds 1 and gets through SuperArmor. HyperArmor stops both.
    /// </summary>
    [Theory]
    [InlineData(BoostProperties.Strike, BitOptions.None, 0.5f, true)]
    [InlineData(BoostProperties.Strike, BitOptions.SuperArmor, 0, false)]
    [InlineData(BoostProperties.Strike, BitOptions.HyperArmor, 0, false)]
    [InlineData(BoostProperties.Combat, BitOptions.None, 0, false)]
    [InlineData(BoostProperties.Bom, BitOptions.SuperArmor, 1, false)]
    [InlineData(BoostProperties.Bom, BitOptions.HyperArmor, 0, false)]
    public void Strikes_and_bombs_cause_knockback_unless_the_enemy_is_armoured(
        BoostProperties property, BitOptions armour, float knockback, bool isStopped)
    {
        using var battle = new ScriptedBattle();
        var enemy = battle.Add();
        enemy.Status.SetBitOptions(armour, true);
        enemy.ExecuteDamage(property, 100, strikeAttack: true, damageBoost: 2, knockbackAttack: 0.5f, isExtra: false);
        Assert.Equal((knockback, isStopped), (enemy.StateManager.KnockbackDamageCount, enemy.StateManager.IsFreezing));
        // The damage is 100 * 2 = 200, with room for a spread of a tenth either way.
        Assert.InRange(enemy.DamageCount, 180, 220);
        // A boost of 0 must add no damage, so the same range still holds.
        enemy.ExecuteDamage(property, 100, strikeAttack: true, damageBoost: 0, knockbackAttack: 0, isExtra: false);
        Assert.InRange(enemy.DamageCount, 180, 220);
    }

    [Fact]
    public void Heavy_knockback_damage_causes_several_knockbacks()
    {
        using var battle = new ScriptedBattle();
        var enemy = battle.Add();
        enemy.StateManager.IncreaseKnockbackDamage(2.5f);
        battle.Run(0.1);
        // Whole units are used up as knockbacks, so 2.5 causes two and keeps 0.5 for later.
        Assert.Equal(0.5f, enemy.StateManager.KnockbackDamageCount);
        battle.Run(0.4);
        // The enemy started at 3, and knockback pushes it up, away from the ship.
        Assert.InRange(enemy.Body.Position.Y, 4.2f, 4.7f);
        // It recovers and walks on.
        battle.Run(0.6);
        Assert.InRange(enemy.Body.Position.Y, 4, 4.6f);
        Assert.Equal(0, enemy.Velocity.Length());
    }

    /// <summary>
    /// The both case defeats the enemy and sends the destroy message as well, which must still pay
    /// and record once. The continue case removes it with neither.
    /// </summary>
    [Theory]
    [InlineData("life", 1, "7")]
    [InlineData("message", 1, "7")]
    [InlineData("both", 1, "7")]
    [InlineData("continue", 0, "")]
    public void An_enemy_is_removed_and_rewarded_at_most_once(string cause, int payments, string recorded)
    {
        using var battle = new ScriptedBattle();
        var enemy = battle.Add(instanceId: 7);
        enemy.Status.money = 200;
        // Starts from zero so that the money at the end shows the number of rewards.
        ScriptedBattle.Battle.Energy.SetMoney(0, immediately: true);
        if (cause is "life" or "both")
            enemy.IncreaseLife(-enemy.Life);
        if (cause != "life")
            NetplayMessageManager.Instance.ServeQueueTo(
                Audience.All, MessageKey.DestroyUnit, enemy.NetplayView.ViewId, cause == "continue");
        battle.Run(0.1);
        Assert.Equal(recorded, string.Join(' ', BattleData.Instance.DeadFixedEnemyInstances));
        // The enemy stops counting and colliding at once, even while its object is still shown.
        Assert.Equal((0, false), (battle.Units.EnemyCount, enemy.Collider.Collider2D.IsEnabled));

        // A defeated enemy stays visible for its sleep motion.
        Assert.Equal(cause != "continue", enemy.IsAlive());
        battle.Run(3);
        Assert.False(enemy.IsAlive());
        // Dividing by the reward of 200 gives the number of payments, and the cast drops smaller
        // amounts gained in the meantime.
        Assert.Equal(payments, (int)(ScriptedBattle.Battle.Energy.Money / 200));
    }

    [Fact]
    public void Defeating_the_last_boss_removes_all_other_enemies()
    {
        using var battle = new ScriptedBattle();
        var boss = battle.Add(101, instanceId: 1);
        var other = battle.Add(102, x: -3, instanceId: 2);
        battle.Add(instanceId: 3);
        // Shares the boss's instance id but has it as parent. Its defeat must therefore not record
        // id 1 as dead.
        var companion = battle.Add(instanceId: 1, parent: boss);

        companion.IncreaseLife(-companion.Life);
        battle.Run(0.1);
        Assert.Equal("1 2 3", battle.EnemyIds);
        Assert.Empty(BattleData.Instance.DeadFixedEnemyInstances);

        other.IncreaseLife(-other.Life);
        battle.Run(0.1);
        // Boss 101 is still standing, so only the defeated enemy disappears.
        Assert.Equal("1 3", battle.EnemyIds);
        boss.IncreaseLife(-boss.Life);
        battle.Run(0.1);
        Assert.Equal("", battle.EnemyIds);
        // Enemy 3 was never defeated itself but is recorded along with the bosses. The ids are
        // sorted because their order does not matter here.
        Assert.Equal([1, 2, 3], BattleData.Instance.DeadFixedEnemyInstances.Order());
    }
}
