using System.Numerics;
using Orvane.Battles;
using Orvane.Engine;

namespace Orvane.Desktop;

/// <summary>Plays the current battle by dragging, for tours, tests and benchmarks. Step the game once per element.</summary>
internal static class BattlePlayer
{
    /// <summary>The length of a full-strength pull, in screen points.</summary>
    private const float FullPull = 170;

    private static readonly Vector2 DragStart = new(320, 400);

    /// <summary>Drags so that the selected cat is launched in this direction.</summary>
    public static IEnumerable<int> Launch(Game game, Vector2 direction, float strength = 1) =>
        new InputDriver(game).Drag(DragStart, DragStart - Vector2.Normalize(direction) * FullPull * strength, seconds: 0.1);

    /// <summary>Plays until the battle is decided, launching a random ready cat roughly at the nearest enemy.</summary>
    /// <param name="interval">Seconds between two launches.</param>
    /// <param name="error">The largest aiming error, in radians.</param>
    public static IEnumerable<int> Play(Game game, Random random, double interval, float error)
    {
        var battle = Battle.Instance;
        for (var next = game.Time.Real + 1; battle.IsAlive() && !battle.IsGameOver;)
        {
            if (game.Time.Real >= next && battle.IsPlay && !battle.IsPause && TrySelectCat(battle, random))
            {
                next = game.Time.Real + interval;
                var from = battle.GetUnitSpawnPosition(Netplay.Client.Me);
                var way = (battle.UnitManager.FindNearestSearchableEnemy(from)?.Object.Position ?? from + Vector3.UnitY) - from;
                var miss = Matrix3x2.CreateRotation((random.NextSingle() * 2 - 1) * error);
                foreach (var frame in Launch(game, Vector2.Transform(new Vector2(way.X, way.Y), miss)))
                    yield return frame;
            }
            yield return 0;
        }
    }

    private static bool TrySelectCat(Battle battle, Random random)
    {
        int[] ready = [.. Enumerable.Range(0, BattleEnergy.SlotCount)
            .Where(slot => battle.GetCharacter(slot) is not null && battle.Energy.IsSpawnable(slot, 0))];
        if (ready.Length == 0)
            return false;
        battle.DuverePanel.SetActiveUnitButton(ready[random.Next(ready.Length)]);
        return true;
    }
}
