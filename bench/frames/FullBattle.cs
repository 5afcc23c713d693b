using System.Numerics;
using Orvane.Battles;
using Orvane.Prototype.DeckSelectSingles;
using Orvane.Testing;

namespace Orvane.Bench;

/// <summary>The fullest possible battle: 20 enemies, 10 cats fighting them and 20 more in flight.</summary>
internal static class FullBattle
{
    private const int Enemies = 20;
    private const int Cats = 30;

    public static BattleGame Start()
    {
        var game = new BattleGame(chapter: 5, level: 10);
        Refill();
        game.Run(6);
        return game;
    }

    public static bool IsRunning => Battle.HasInstance && Battle.Instance.IsPlay;

    /// <summary>Opens the battle in a game that is at home.</summary>
    public static void Open() => DeckSelectSingle.QuickStart(new BattleParameter
    {
        questParameter = new NormalQuestParameter { Chapter = new Chapter(5) },
        battleMode = BattleMode.Single,
    });

    /// <summary>Replaces the units that have died or left the field, and keeps the ship from falling.</summary>
    public static void Refill()
    {
        var battle = Battle.Instance;
        DefenseLineUnit.Instance!.StateManager.DamageCount = -1_000_000;
        for (var i = battle.UnitManager.EnemyCount; i < Enemies; i++)
            battle.CreateEnemy(Asset.Load<EnemySpecForm>(1 + i % 6)!, 40, i % Consts.EnemyLaneCount);
        var from = battle.GetUnitSpawnPosition(Netplay.Client.Me);
        for (var i = battle.UnitManager.PartyUnitCount; i < Cats; i++)
        {
            var (sin, cos) = MathF.SinCos(0.3f + i * 0.085f);
            PartyUnit.Create(
                battle.GetCharacter(i % 5)!.SpecForm, new Vector2(from.X, from.Y), i % 5, new Vector2(cos, sin), useSkill: false);
        }
    }
}
