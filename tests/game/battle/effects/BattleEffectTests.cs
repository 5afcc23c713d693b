/*
 * Checks that battle effects can be created by name, clean up after themselves and can be
 * requested by another player only within limits. Prepare sets up the object pool and the effect
 * manager in a physics battle, and the tests then count the children of the battle field.
 */
using Orvane.Battles;

namespace Orvane.Tests;

public sealed class BattleEffectTests
{
    [Fact]
    public void Every_effect_exists_and_destroys_itself()
    {
        using var battle = new PhysicsBattle();
        var effects = Prepare(battle);
        var bomb = battle.AddEnemy(default);
        var id = effects.CreateEnemySuicideBomb(bomb);
        // The suicide bomb is left out because it is attached to its enemy, outlives the two
        // seconds and ends only through DestroyParticle with its id.
        foreach (var name in EffectAssetManager.AllEffects.Where(name => name != EffectAssetManager.EnemySuicideBombEffect))
            Assert.Equal(new(1, 2, 0), effects.CreateEffect(name, new(1, 2, 0))!.Position);
        battle.Run(2);
        Assert.Empty(battle.Field.Children);
        Assert.NotNull(bomb.Object.Find(EffectAssetManager.EnemySuicideBombEffect));
        bomb.DestroyParticle(id);
        Assert.Null(bomb.Object.Find(EffectAssetManager.EnemySuicideBombEffect));
    }

    /// <summary>
    /// A name that is not an effect, an unknown name and a position that is not a number must each
    /// be ignored without an exception.
    /// </summary>
    [Theory]
    [InlineData("HitStrikeEffect.prefab", 1, 1)]
    [InlineData("MessageDialog.prefab", 1, 0)]
    [InlineData("Nothing.prefab", 1, 0)]
    [InlineData("HitStrikeEffect.prefab", float.NaN, 0)]
    public void Another_player_can_only_spawn_effect_templates(string name, float x, int shown)
    {
        using var battle = new PhysicsBattle();
        Prepare(battle).RPCCreateEffect(name, new(x, 0, 0), null);
        Assert.Equal(shown, battle.Field.Children.Count);
    }

    private static EffectAssetManager Prepare(PhysicsBattle battle)
    {
        new GameObject("pool").Add<GameObjectPool>();
        var effects = new GameObject("effects").Add<EffectAssetManager>();
        // Lets the new components start before the first effect is requested.
        battle.Run(0.1);
        return effects;
    }
}
