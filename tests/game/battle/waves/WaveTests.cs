namespace Orvane.Tests;

public sealed class WaveTests
{
    private const string ThreeWaves = """
        [
          {"duration": 10, "fixedEnemies": [
            {"enemy": {"_enemy": 1, "_level": 3}, "instanceId": 1, "lane": 4, "appearTime": 0},
            {"enemy": {"_enemy": 1, "_level": 3}, "instanceId": 2, "lane": 0, "appearTime": 0.3},
            {"enemy": {"_enemy": 2, "_level": 3}, "instanceId": 3, "lane": 8, "appearTime": -1, "deadInterval": 0.1, "deadInstanceIds": [1, 2]}
          ]},
          {"duration": 10, "fixedEnemies": [{"enemy": {"_enemy": 1, "_level": 3}, "instanceId": 4, "lane": 4, "appearTime": 0}]},
          {"duration": 10, "fixedEnemies": [{"enemy": {"_enemy": 101, "_level": 3}, "instanceId": 5, "lane": 4, "appearTime": 0}]}
        ]
        """;

    [Fact]
    public void Fixed_enemies_spawn_on_time_or_after_others_are_defeated()
    {
        using var arena = new Arena(ThreeWaves);
        arena.Run(1);
        Assert.Equal("1", arena.Present);
        arena.Run(2.5);
        Assert.Equal("1 2", arena.Present);
        End(arena, 1);
        arena.Run(3);
        Assert.Equal("2", arena.Present);
        End(arena, 2);
        arena.Run(0.7);
        Assert.Equal("", arena.Present);
        Assert.False(arena.Waves.WaveIsOver);
        arena.Run(0.7);
        Assert.Equal("3", arena.Present);
    }

    [Fact]
    public void The_next_wave_is_announced_shortly_after_the_last_enemy()
    {
        using var arena = new Arena(ThreeWaves);
        arena.Waves.SetWaveIndex(1);
        arena.Waves.Retry();
        arena.Run(0.5);
        End(arena, 4);
        arena.Run(0.8);
        // An enemy that appears during the delay keeps the wave going.
        var late = arena.Add(instanceId: 8);
        arena.Run(2);
        Assert.Equal(1, arena.Waves.WaveIndex);
        late.IncreaseLife(-late.Life);
        arena.Run(0.8);
        Assert.Equal(1, arena.Waves.WaveIndex);
        arena.Run(0.4);
        Assert.Equal((2, true, "ウェーブ"), (arena.Waves.WaveIndex, Arena.Battle.BattleTime.IsPause, arena.Test.Shows("ウェーブ") ? "ウェーブ" : ""));
        arena.Run(1.5);
        Assert.Equal("5", arena.Present);
        Assert.Equal((true, true), (arena.Test.Shows("Lv.3"), Arena.Battle.BattleTime.IsPause));
        arena.Run(5);
        Assert.Equal((false, false), (arena.Test.Shows("Lv.3"), Arena.Battle.BattleTime.IsPause));
    }

    [Fact]
    public void Locking_delays_spawns_and_keeps_the_wave_going()
    {
        using var arena = new Arena(ThreeWaves);
        arena.Run(1);
        arena.Waves.Locked = true;
        End(arena, 1);
        arena.Run(5);
        Assert.Equal("", arena.Present);
        arena.Waves.Locked = false;
        arena.Run(1);
        Assert.Equal("", arena.Present);
        arena.Run(1.2);
        Assert.Equal("2", arena.Present);
        Assert.Equal(5, arena.Waves.LockedDurationSum, 0.1f);
    }

    [Fact]
    public void After_a_continue_enemies_keep_their_damage_and_defeated_ones_stay_gone()
    {
        using var arena = new Arena(ThreeWaves);
        arena.Run(3.5);
        End(arena, 1);
        arena.Units.FindEnemy(2)!.IncreaseLife(-300);
        arena.Run(0.1);
        var money = Arena.Battle.Energy.Money;
        arena.Waves.Continue(arena.Units);
        Assert.Equal("", arena.Present);
        arena.Run(1.5);
        Assert.Equal("", arena.Present);
        Assert.InRange(Arena.Battle.Energy.Money - money, 0, 20);
        arena.Run(3.2);
        Assert.Equal("2", arena.Present);
        Assert.Equal(300, arena.Units.FindEnemy(2)!.DamageCount);
        End(arena, 2);
        arena.Run(1.2);
        Assert.Equal("3", arena.Present);
    }

    [Fact]
    public void Random_enemies_spawn_repeatedly_until_the_field_is_full()
    {
        using var arena = new Arena("""
            [{"duration": 100, "fixedEnemies": [{"enemy": {"_enemy": 1}, "instanceId": 1, "appearTime": 0.9}],
              "randomSpawnEnemies": [{"enemy": {"_enemy": 1, "_level": 3}, "interval": 0.1, "delay": 1}]}]
            """);
        arena.Run(0.7);
        Assert.Equal(0, arena.Units.EnemyCount);
        arena.Run(0.8);
        Assert.InRange(arena.Units.EnemyCount, 3, 9);
        arena.Run(3);
        Assert.Equal(Consts.MaxEnemySpawnCount + 1, arena.Units.EnemyCount);
    }

    private static void End(Arena arena, int instanceId)
    {
        var enemy = arena.Units.FindEnemy(instanceId)!;
        enemy.IncreaseLife(-enemy.Life);
        arena.Run(0.05);
    }
}
