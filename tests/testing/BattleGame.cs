using System.Numerics;
using Orvane.Battles;
using Orvane.Prototype.DeckSelectSingles;

namespace Orvane.Testing;

/// <summary>The real battle of a chapter, on its real screen.</summary>
public sealed class BattleGame : IDisposable
{
    private static readonly Vector2 Grip = new(320, 400);

    /// <summary>Screen points of a pull at full strength.</summary>
    private const float FullPull = 170;

    /// <param name="level">Of all cats of the deck; 0 leaves them as they are.</param>
    /// <param name="player">Somebody from tests/players; without a name a first player with a few cats, whom no server knows.</param>
    public BattleGame(int chapter = 1, int seed = 7, int level = 0, string? player = null)
    {
        Test = TestGame.Start(seed, player: player);
        Test.Step(2);
        GameData.Instance.SetVersion(GameData.Version.Prototype);
        if (player is null)
            Initializer.InitializeDataForNosync();
        foreach (var party in GameData.Instance.Parties.Belongings.Where(_ => level > 0))
            party.SetLevel(level, resetExperience: true);
        DeckSelectSingle.QuickStart(new BattleParameter
        {
            questParameter = new NormalQuestParameter { Chapter = new Chapter(chapter) },
            battleMode = BattleMode.Single,
        });
        Test.RunUntil(() => Battle.HasInstance && Battle.Instance.IsPlay);
    }

    /// <summary>A battle that was opened in another way.</summary>
    public BattleGame(TestGame test) => Test = test;

    public TestGame Test { get; }
    public static Battle Battle => Battle.Instance;

    public void Run(double seconds) => Test.Run(seconds);

    /// <summary>Pulls so that the cat flies in this direction.</summary>
    public void Launch(Vector2 direction, float strength = 1) =>
        Test.Drag(Grip, Grip - Vector2.Normalize(direction) * FullPull * strength, seconds: 0.1);

    /// <summary>
    /// Plays on until the battle is decided, as somebody does who takes whatever cat is ready and aims more or less at the nearest enemy.
    /// </summary>
    /// <param name="rest">Seconds between two launches.</param>
    /// <param name="error">Of his aim, in radians.</param>
    /// <returns>Whether he has won; none when it has not come to an end within the given seconds.</returns>
    public bool? Play(Random player, double rest = 4, float error = 0.3f, double seconds = 400)
    {
        var battle = Battle;
        var time = Test.Game.Time;
        var end = time.Real + seconds;
        for (var next = time.Real + 1; !battle.IsGameOver; Test.Step())
        {
            if (time.Real > end)
                return null;
            if (time.Real < next || !battle.IsPlay || battle.IsPause || !TryChoose(battle, player))
                continue;
            next = time.Real + rest;
            var from = battle.GetUnitSpawnPosition(Netplay.Client.Me);
            var target = battle.UnitManager.FindNearestSearchableEnemy(from)?.Object.Position ?? from + Vector3.UnitY;
            var way = Vector2.Transform(new(target.X - from.X, target.Y - from.Y), Matrix3x2.CreateRotation((player.NextSingle() * 2 - 1) * error));
            Launch(way);
        }
        return battle.IsSuccess;
    }

    /// <summary>Leaves a battle that is decided, as a player does who has seen enough.</summary>
    public void Leave()
    {
        if (!Battle.IsSuccess)
        {
            Test.RunUntil(() => Test.Hand.IsThere("QuitBtn") && Test.Game.Events.IsOn);
            Test.Run(0.5);
            Test.Tap("QuitBtn");
        }
        Test.RunUntil(() => !Battle.HasInstance, frames: 1200);
        Test.Run(1);
    }

    public void Dispose() => Test.Dispose();

    private static bool TryChoose(Battle battle, Random player)
    {
        int[] ready = [.. Enumerable.Range(0, BattleEnergy.SlotCount).Where(slot => battle.GetCharacter(slot) is not null && battle.Energy.IsSpawnable(slot, 0))];
        if (ready.Length == 0)
            return false;
        battle.DuverePanel.SetActiveUnitButton(ready[player.Next(ready.Length)]);
        return true;
    }
}
