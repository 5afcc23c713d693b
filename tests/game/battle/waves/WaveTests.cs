using System.Reflection;
using Orvane.Battles;

namespace Orvane.Tests;

public sealed class WaveTests
{
    private const string ThreeWaves = """
        [
          {"duration": 10, "fixedEnemies": [
            {"enemy": {"_enemy": 1, "_level": 3}, "instanceId": 1, "lane": 4, "appearTime": 0},
            {"enemy": {"_enemy": 1, "_level": 3}, "instanceId": 2, "lane": 0, "appearTime": 0.3},
            {"enemy": {"_enemy": 2, "_level": 3}, "instanceId": 3, "lane": 8, "appearTime": -1, "deadInterval": 0.1,
              "deadInstanceIds": [1, 2]}
          ]},
          {"duration": 10, "fixedEnemies": [{"enemy": {"_enemy": 1, "_level": 3}, "instanceId": 4, "lane": 4, "appearTime": 0}]},
          {"duration": 10, "fixedEnemies": [{"enemy": {"_enemy": 101, "_level": 3}, "instanceId": 5, "lane": 4, "appearTime": 0}]}
        ]
        """;

    [Fact]
    public void Fixed_enemies_spawn_on_time_or_after_others_are_defeated()
    {
        using var battle = new ScriptedBattle(ThreeWaves);
        battle.Run(1);
        Assert.Equal("1", battle.EnemyIds);
        battle.Run(2.5);
        Assert.Equal("1 2", battle.EnemyIds);
        Defeat(battle, 1);
        battle.Run(3);
        Assert.Equal("2", battle.EnemyIds);
        Defeat(battle, 2);
        battle.Run(0.7);
        Assert.Equal("", battle.EnemyIds);
        Assert.False(battle.Waves.WaveIsOver);
        battle.Run(0.7);
        Assert.Equal("3", battle.EnemyIds);
    }

    [Fact]
    public void A_quick_player_does_not_wait_for_the_next_enemy()
    {
        using var game = new BattleGame(chapter: 1);
        var (waves, units) = (BattleGame.Battle.WaveManager, BattleGame.Battle.UnitManager);
        game.Run(2);
        var emptyFrames = 0;
        for (; waves.EnemySpawner.RemainingCountOfFixedEnemyInCurrentWave > 0; game.Test.Step())
        {
            foreach (var enemy in units.FindEnemies().Where(enemy => enemy is { Life: > 0, StateManager.IsAppearing: false }))
                enemy.IncreaseLife(-enemy.Life);
            emptyFrames += units.EnemyCount == 0 ? 1 : 0;
        }
        Assert.InRange(emptyFrames, 0, 10);
    }

    [Fact]
    public void No_enemy_appears_under_the_banner_of_the_first_wave()
    {
        using var battle = new ScriptedBattle(ThreeWaves);
        var clock = ScriptedBattle.Battle.BattleTime;
        // The later in the room's time, the more its times are rounded.
        clock.Pause(PauseCause.WaveBanner);
        battle.Run(300);
        // The wave of a resumed battle did not begin at 0.
        for (var began = 0f; began < 100; began += 7.7f)
        {
            BattleData.Instance.SetWaveStartTime(0, began);
            clock.Start(waveIndex: 0);
            clock.Pause(PauseCause.WaveBanner);
            battle.Waves.Initialize(began, lockedDurationSum: 0);
            battle.Run(0.1);
            Assert.Equal("", battle.EnemyIds);
        }
    }

    [Fact]
    public void The_next_wave_is_announced_shortly_after_the_last_enemy()
    {
        using var battle = new ScriptedBattle(ThreeWaves);
        battle.Waves.SetWaveIndex(1);
        battle.Waves.Retry();
        battle.Run(0.5);
        Defeat(battle, 4);
        battle.Run(0.8);
        // An enemy that appears during the delay keeps the wave going.
        var late = battle.Add(instanceId: 8);
        battle.Run(2);
        Assert.Equal(1, battle.Waves.WaveIndex);
        late.IncreaseLife(-late.Life);
        battle.Run(0.8);
        Assert.Equal(1, battle.Waves.WaveIndex);
        battle.Run(0.4);
        Assert.Equal(
            (2, true, "ウェーブ"), (battle.Waves.WaveIndex, ScriptedBattle.Battle.BattleTime.IsPause, battle.Test.Shows("ウェーブ") ? "ウェーブ" : ""));
        battle.Run(1.5);
        Assert.Equal("5", battle.EnemyIds);
        Assert.Equal((true, true), (battle.Test.Shows("Lv.3"), ScriptedBattle.Battle.BattleTime.IsPause));
        battle.Run(5);
        Assert.Equal((false, false), (battle.Test.Shows("Lv.3"), ScriptedBattle.Battle.BattleTime.IsPause));
    }

    [Fact]
    public void Locking_delays_spawns_and_keeps_the_wave_going()
    {
        using var battle = new ScriptedBattle(ThreeWaves);
        battle.Run(1);
        battle.Waves.Locked = true;
        Defeat(battle, 1);
        battle.Run(5);
        Assert.Equal("", battle.EnemyIds);
        battle.Waves.Locked = false;
        battle.Run(1);
        Assert.Equal("", battle.EnemyIds);
        battle.Run(1.2);
        Assert.Equal("2", battle.EnemyIds);
        Assert.Equal(5, battle.Waves.LockedDurationSum, 0.1f);
    }

    [Fact]
    public void After_a_continue_the_wave_goes_on_at_the_first_enemy_still_to_come()
    {
        using var battle = new ScriptedBattle(ThreeWaves);
        battle.Run(3.5);
        Defeat(battle, 1);
        battle.Units.FindEnemy(2)!.IncreaseLife(-300);
        battle.Run(0.1);
        var money = ScriptedBattle.Battle.Energy.Money;
        battle.Waves.Continue(battle.Units);
        Assert.Equal("", battle.EnemyIds);
        battle.Run(1.5);
        Assert.Equal("2", battle.EnemyIds);
        Assert.Equal(300, battle.Units.FindEnemy(2)!.DamageCount);
        Assert.InRange(ScriptedBattle.Battle.Energy.Money - money, 0, 20);

        battle.Run(1);
        Defeat(battle, 2);
        battle.Waves.Continue(battle.Units);
        battle.Run(1.2);
        Assert.Equal("", battle.EnemyIds);
        battle.Run(0.3);
        Assert.Equal("3", battle.EnemyIds);

        battle.Run(1);
        Defeat(battle, 3);
        battle.Waves.Continue(battle.Units);
        battle.Run(1.5);
        Assert.Equal(0, battle.Waves.EnemySpawner.RemainingCountOfFixedEnemyInCurrentWave);
    }

    [Fact]
    public void A_delayed_spawn_does_not_carry_over_into_a_restarted_wave()
    {
        using var battle = new ScriptedBattle(ThreeWaves);
        battle.Run(4.5);
        Defeat(battle, 1);
        Defeat(battle, 2);
        BattleData.Instance.ClearDeadFixedEnemy();
        battle.Waves.Retry();
        battle.Run(2);
        Assert.Equal("1", battle.EnemyIds);
    }

    [Fact]
    public void Random_enemies_spawn_repeatedly_until_the_field_is_full()
    {
        using var battle = new ScriptedBattle("""
            [{"duration": 100, "fixedEnemies": [{"enemy": {"_enemy": 1}, "instanceId": 1, "appearTime": 0.9}],
              "randomSpawnEnemies": [{"enemy": {"_enemy": 1, "_level": 3}, "interval": 0.1, "delay": 1}]}]
            """);
        battle.Run(0.7);
        Assert.Equal(0, battle.Units.EnemyCount);
        battle.Run(0.8);
        Assert.InRange(battle.Units.EnemyCount, 3, 9);
        battle.Run(3);
        Assert.Equal(Consts.MaxEnemySpawnCount + 1, battle.Units.EnemyCount);
    }

    [Fact]
    public void A_spawner_carried_by_an_enemy_starts_when_that_enemy_has_lost_enough_life()
    {
        using var battle = new ScriptedBattle();
        var carrier = battle.Add();
        var spawner = carrier.Object.Add<EnemySpawner>();
        // No template puts a spawner on an enemy, so this one borrows the battle's lanes.
        var lanes = typeof(EnemySpawner).GetField("_lanePositions", BindingFlags.Instance | BindingFlags.NonPublic)!;
        lanes.SetValue(spawner, lanes.GetValue(battle.Waves.EnemySpawner));
        spawner.SetLife(100);
        spawner.AddRandomEnemySpawnAbility(new Enemy(2, 1), interval: 60, delay: 0, threshold: 0.5f);
        spawner.SetWave(new Wave(), waveStartedTime: 0);

        carrier.IncreaseLife(-49);
        battle.Run(0.5);
        Assert.Equal(1, battle.Units.EnemyCount);
        carrier.IncreaseLife(-1);
        battle.Run(0.5);
        Assert.Equal(2, battle.Units.EnemyCount);
    }

    private static void Defeat(ScriptedBattle battle, int instanceId)
    {
        var enemy = battle.Units.FindEnemy(instanceId)!;
        enemy.IncreaseLife(-enemy.Life);
        battle.Run(0.05);
    }
}
