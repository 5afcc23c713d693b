using Orvane.Battles;

namespace Orvane.Tests;

/// <summary>A real battle whose enemies are defined by the test.</summary>
internal sealed class ScriptedBattle : IDisposable
{
    private readonly BattleGame _game;

    /// <param name="waves">The waves as chapter-record JSON. The default is a wave that spawns nothing and does not end.</param>
    /// <param name="prepare">Changes the player's data before the battle starts.</param>
    public ScriptedBattle(
        string waves = """[{"duration": 10000, "fixedEnemies": [{"enemy": {"_enemy": 1}, "instanceId": 99, "appearTime": 0.9}]}]""",
        Action<GameData>? prepare = null)
    {
        _game = new BattleGame(prepare: prepare);
        Waves.SetWaves(FakeBattle.Record<ChapterForm>($$"""{"id": 900, "kind": "Normal", "waves": {{waves}}}""").waves);
        Units.DestroyEnemies();
        BattleData.Instance.ClearDeadFixedEnemy();
        Waves.Retry();
    }

    public static Battle Battle => BattleGame.Battle;
    public WaveManager Waves => Battle.WaveManager;
    public UnitManager Units => Battle.UnitManager;
    public TestGame Test => _game.Test;

    /// <summary>The instance ids of the enemies in the field, in spawn order.</summary>
    public string EnemyIds => string.Join(' ', Units.FindEnemies().Select(enemy => enemy.InstanceID));

    /// <summary>Adds an enemy that skips its entry.</summary>
    public EnemyUnit Add(int id = 1, float x = 0, float y = 3, int instanceId = -1, EnemyUnit? parent = null, int level = 3)
    {
        var enemy = EnemyUnit.Create(
            Asset.Load<EnemySpecForm>(id)!, x, y, level, instanceId,
            damageCount: 0, parent?.NetplayView.ViewId ?? EnemyUnit.NoneParentViewId)!;
        enemy.StateManager.SetAppearing(false);
        return enemy;
    }

    public void Run(double seconds) => _game.Run(seconds);
    public void Dispose() => _game.Dispose();
}
