using System.Numerics;
using Orvane.Battles;
using Orvane.Engine;

namespace Orvane.Desktop;

/// <summary>A simulated player: launches a random ready cat roughly at the nearest enemy. It acts by touch only.</summary>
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
            IEnumerable<int> action = [];
            if (mayAct && UsesPowers && IsBombWorthwhile(battle))
                action = Tap(game, battle.Energy.Bomb.Object.InChildren<Button>()!.Object);
            else if (mayAct && ChooseSlot(battle, random) is { } slot)
                (action, next) = (LaunchSlot(game, battle, slot, random), game.Time.Real + Rest);
            foreach (var frame in action)
                yield return frame;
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

    /// <summary>Does nothing while something covers the button.</summary>
    private static IEnumerable<int> Tap(Game game, GameObject button)
    {
        var input = new InputDriver(game);
        return input.TryAim(button, out var point, out _) ? input.Hold(point, seconds: 0) : [];
    }

    private int? ChooseSlot(Battle battle, Random random)
    {
        var slots = battle.DuverePanel.Units;
        int[] ready = [.. Enumerable.Range(0, SlotCount).Where(slot => slots[slot].Authorized && battle.Energy.IsSpawnable(slot, 0))];
        return ready.Length > 0 ? ready[random.Next(ready.Length)] : null;
    }

    /// <summary>A tap selects the slot, and a tap on the selected slot arms its skill.</summary>
    private IEnumerable<int> LaunchSlot(Game game, Battle battle, int slot, Random random)
    {
        var (energy, button) = (battle.Energy, battle.DuverePanel.Units[slot].Object);
        foreach (var frame in energy.CurrentCharacterIndex != slot ? Tap(game, button) : [])
            yield return frame;
        var wantsSkill = UsesPowers && !energy.CurrentPartySkillIsReady && random.NextSingle() < SkillChance;
        foreach (var frame in wantsSkill && energy.CurrentPartySkillIsAvailable ? Tap(game, button) : [])
            yield return frame;
        foreach (var frame in battle.IsAlive() && !battle.IsGameOver ? Launch(game, Aim(battle, random)) : [])
            yield return frame;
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
