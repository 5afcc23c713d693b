using System.Numerics;
using Orvane.Battles;
using Orvane.Engine;

namespace Orvane.Desktop;

/// <summary>A simulated player: launches a random ready cat roughly at the nearest enemy.</summary>
/// <param name="Rest">Seconds between two launches.</param>
/// <param name="AimError">The largest aiming error, in radians.</param>
/// <param name="UsesPowers">Whether it also uses skills and the bomb, and sometimes aims at a magician.</param>
public sealed record BattleBot(double Rest, float AimError, bool UsesPowers)
{
    private const float SkillChance = 0.7f;
    private const float MagicianChance = 0.25f;

    /// <summary>The length of a full-strength pull, in screen points.</summary>
    private const float FullPull = 170;

    private static readonly Vector2 DragStart = new(320, 400);

    public static BattleBot Beginner { get; } = new(4.2, 0.3f, UsesPowers: false) { SlotCount = Consts.DeckPartyCount };
    public static BattleBot Average { get; } = new(2.2, 0.14f, UsesPowers: true) { SlotCount = Consts.DeckPartyCount };

    /// <summary>How many slots it launches from. The last one holds a friend's cat, which the balance must not rely on.</summary>
    public int SlotCount { get; init; } = BattleEnergy.SlotCount;

    /// <summary>Drags so that the selected cat is launched in this direction.</summary>
    public static IEnumerable<int> Launch(Game game, Vector2 direction, float strength = 1) =>
        new InputDriver(game).Drag(DragStart, DragStart - Vector2.Normalize(direction) * FullPull * strength, seconds: 0.1);

    /// <summary>Plays the current battle until it is decided. Step the game once per element.</summary>
    public IEnumerable<int> Play(Game game, Random random)
    {
        var battle = Battle.Instance;
        for (var next = game.Time.Real + 1; battle.IsAlive() && !battle.IsGameOver;)
        {
            var mayAct = game.Time.Real >= next && battle.IsPlay && !battle.IsPause;
            if (mayAct && UsesPowers && IsBombWorthwhile(battle))
            {
                battle.Energy.OnPressBombButton();
            }
            else if (mayAct && TrySelectCat(battle, random))
            {
                next = game.Time.Real + Rest;
                foreach (var frame in Launch(game, Aim(battle, random)))
                    yield return frame;
            }
            yield return 0;
        }
    }

    private static bool IsBombWorthwhile(Battle battle)
    {
        if (battle.Energy.BombChargeRate < 1)
            return false;
        var inRange = battle.BombRange.FindEnemies();
        return inRange.Count >= 5 || inRange.Count(enemy => enemy.Body.Position.Y < 0) >= 2 || inRange.Exists(enemy => enemy.IsBoss);
    }

    private bool TrySelectCat(Battle battle, Random random)
    {
        var energy = battle.Energy;
        var slots = battle.DuverePanel.Units;
        int[] ready = [.. Enumerable.Range(0, SlotCount).Where(slot => slots[slot].Authorized && energy.IsSpawnable(slot, 0))];
        if (ready.Length == 0)
            return false;
        energy.SetActiveDuverePanel(ready[random.Next(ready.Length)]);
        if (UsesPowers && !energy.CurrentPartySkillIsReady && random.NextSingle() < SkillChance)
            energy.RequestUseSkill();
        return true;
    }

    private Vector2 Aim(Battle battle, Random random)
    {
        var units = battle.UnitManager;
        var from = battle.GetUnitSpawnPosition(Netplay.Client.Me);
        Unit? target = UsesPowers && random.NextSingle() < MagicianChance
            ? units.FindPartiesByType(UnitStateType.Combat).Find(cat => cat.RemainingShotCount > 0)
            : null;
        target ??= units.FindNearestSearchableEnemy(from);
        var direction = target is null ? Vector2.UnitY : (target.Object.Position - from).AsVector2();
        return Vector2.Transform(direction, Matrix3x2.CreateRotation((random.NextSingle() * 2 - 1) * AimError));
    }
}
