using Orvane.Battles;

namespace Orvane.Tests;

public sealed class BattleEffectTests
{
    [Fact]
    public void Every_effect_exists_and_destroys_itself()
    {
        using var ground = new Ground();
        var effects = Prepare(ground);
        var bomb = ground.AddEnemy(default);
        var id = effects.CreateEnemySuicideBomb(bomb);
        foreach (var name in EffectAssetManager.AllEffects.Where(name => name != EffectAssetManager.EnemySuicideBombEffect))
            Assert.Equal(new(1, 2, 0), effects.CreateEffect(name, new(1, 2, 0))!.Position);
        ground.Run(2);
        Assert.Empty(ground.Field.Children);
        Assert.NotNull(bomb.Object.Find(EffectAssetManager.EnemySuicideBombEffect));
        bomb.DestroyParticle(id);
        Assert.Null(bomb.Object.Find(EffectAssetManager.EnemySuicideBombEffect));
    }

    [Theory]
    [InlineData("HitStrikeEffect.prefab", 1, 1)]
    [InlineData("MessageDialog.prefab", 1, 0)]
    [InlineData("Nothing.prefab", 1, 0)]
    [InlineData("HitStrikeEffect.prefab", float.NaN, 0)]
    public void Another_player_can_only_spawn_effect_templates(string name, float x, int shown)
    {
        using var ground = new Ground();
        Prepare(ground).RPCCreateEffect(name, new(x, 0, 0), null);
        Assert.Equal(shown, ground.Field.Children.Count);
    }

    private static EffectAssetManager Prepare(Ground ground)
    {
        new GameObject("pool").Add<GameObjectPool>();
        var effects = new GameObject("effects").Add<EffectAssetManager>();
        ground.Run(0.1);
        return effects;
    }
}
