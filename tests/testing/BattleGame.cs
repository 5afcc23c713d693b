using System.Numerics;
using Orvane.Battles;
using Orvane.Prototype.DeckSelectSingles;

namespace Orvane.Testing;

/// <summary>A test game that is in a chapter's battle, on the real battle screen.</summary>
public sealed class BattleGame : IDisposable
{
    private static readonly Vector2 DragStart = new(320, 400);

    /// <summary>The length of a full-strength pull, in screen points.</summary>
    private const float FullPull = 170;

    /// <param name="level">The level of all the player's cats, or 0 to leave them unchanged.</param>
    /// <param name="player">A player from tests/players, or null for an offline player with a few cats.</param>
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

    /// <summary>Wraps a game whose battle is already open.</summary>
    public BattleGame(TestGame test) => Test = test;

    public TestGame Test { get; }
    public static Battle Battle => Battle.Instance;

    public void Run(double seconds) => Test.Run(seconds);

    /// <summary>Drags so that the selected cat is launched in this direction.</summary>
    public void Launch(Vector2 direction, float strength = 1) =>
        Test.Drag(DragStart, DragStart - Vector2.Normalize(direction) * FullPull * strength, seconds: 0.1);

    /// <summary>Plays until the battle is decided, launching a random ready cat roughly at the nearest enemy.</summary>
    /// <param name="rest">Seconds between two launches.</param>
    /// <param name="error">The largest aiming error, in radians.</param>
    /// <returns>Whether the battle was won, or null if it did not end within the given seconds.</returns>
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
            var way = Vector2.Transform(
                new(target.X - from.X, target.Y - from.Y), Matrix3x2.CreateRotation((player.NextSingle() * 2 - 1) * error));
            Launch(way);
        }
        return battle.IsSuccess;
    }

    /// <summary>Leaves a finished battle, declining to continue after a defeat.</summary>
    public void Leave()
    {
        if (!Battle.IsSuccess)
        {
            Test.RunUntil(() => Test.Hand.Exists("QuitBtn") && Test.Game.Events.IsOn);
            Test.Run(0.5);
            Test.Tap("QuitBtn");
        }
        Test.RunUntil(() => !Battle.HasInstance, frames: 1200);
        Test.Run(1);
    }

    public void Dispose() => Test.Dispose();

    private static bool TryChoose(Battle battle, Random player)
    {
        int[] ready = [.. Enumerable.Range(0, BattleEnergy.SlotCount)
            .Where(slot => battle.GetCharacter(slot) is not null && battle.Energy.IsSpawnable(slot, 0))];
        if (ready.Length == 0)
            return false;
        battle.DuverePanel.SetActiveUnitButton(ready[player.Next(ready.Length)]);
        return true;
    }
}
