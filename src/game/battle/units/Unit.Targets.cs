/*
 * Picks the units that an attack, shot or effect of this unit applies to, by two routes.
 * GetAttackTargets reads the contact lists that the controller's sensors keep, so it depends on
 * physical range. FindCombatTargets instead maps a target type to a search by UnitFinderUtil, or
 * to FindNearest, which asks UnitManager. Both return units whichever client owns them, so callers
 * such as WholeShot check IsMine before they apply a hit.
 */
using System.Numerics;

namespace Orvane.Battles;

public abstract partial class Unit
{
    /// <summary>The units that a combat attack would hit now.</summary>
    /// <param name="areaBlast">True for all units in blast range, provided one is in attack range; false for the first in attack
    /// range.</param>
    public IReadOnlyList<IUnit> GetAttackTargets(bool areaBlast)
    {
        // A unit without an attack sensor, or with nothing in it, gets an empty list, even if foes
        // stand in its blast range.
        if (Controller.AttackTriggerRange is not { TouchingRigidbodies.Count: > 0 } attackRange)
            return [];
        var range = areaBlast ? Controller.AreaBlastRange ?? attackRange : attackRange;
        // The sensor lists bodies in order of entry, so a single attack takes the earliest entrant
        // still fighting, not the nearest. The pattern also drops bodies without a Unit.
        var found = range.TouchingRigidbodies
            .Where(body => body.IsAlive())
            .Select(body => body.Object.Get<Unit>())
            .Where(unit => unit is { State: UnitStateType.Combat });
        // Copies the lazy query, so the result stays stable when hits change the sensor's list.
        return [.. (areaBlast ? found : found.Take(1))!];
    }

    public IReadOnlyList<IUnit> FindCombatTargets(TargetType type)
    {
        var mine = new UnitFinderUtil.Parameter(this);
        return type switch
        {
            TargetType.Me => UnitFinderUtil.FindCombatTargets(UnitFinderUtil.TargetType.Me, mine),
            TargetType.Friends => Friends(mine),
            TargetType.Foes => Foes(mine),
            TargetType.Parties => UnitFinderUtil.FindCombatTargets(UnitFinderUtil.TargetType.Parties, mine),
            TargetType.Enemies => UnitFinderUtil.FindCombatTargets(UnitFinderUtil.TargetType.Enemies, mine),
            TargetType.Boss => UnitFinderUtil.FindCombatTargets(UnitFinderUtil.TargetType.Boss, mine),
            TargetType.Males => OfGender(GenderType.Male),
            TargetType.Fameles => OfGender(GenderType.Female),
            TargetType.FireFriends => Friends(mine.Append(ElementType.Fire)),
            TargetType.WaterFriends => Friends(mine.Append(ElementType.Water)),
            TargetType.PlantFriends => Friends(mine.Append(ElementType.Plant)),
            TargetType.LightFriends => Friends(mine.Append(ElementType.Light)),
            TargetType.DarkFriends => Friends(mine.Append(ElementType.Dark)),
            TargetType.NearestFriend => FindNearests(RelativeCharacterType.Friends),
            TargetType.NearestFoe => FindNearests(RelativeCharacterType.Foes),
            TargetType.UpperFriends => Friends(mine.AppendUpper()),
            TargetType.UpperFoes => Foes(mine.AppendUpper()),
            TargetType.LowerFriends => Friends(mine.AppendLower()),
            TargetType.LowerFoes => Foes(mine.AppendLower()),
            _ => [],
        };

        static List<Unit> Friends(UnitFinderUtil.Parameter param) =>
            UnitFinderUtil.FindCombatTargets(UnitFinderUtil.TargetType.Friends, param);
        static List<Unit> Foes(UnitFinderUtil.Parameter param) => UnitFinderUtil.FindCombatTargets(UnitFinderUtil.TargetType.Foes, param);
        // Takes only the gender, not this unit, so an enemy that asks also searches the parties.
        static List<Unit> OfGender(GenderType gender) =>
            UnitFinderUtil.FindCombatTargets(UnitFinderUtil.TargetType.Parties, new UnitFinderUtil.Parameter(gender));
    }

    /// <summary>A list of the nearest unit, or an empty list.</summary>
    public List<Unit> FindNearests(RelativeCharacterType type) => FindNearest(type) is { } nearest ? [nearest] : [];

    public Unit? FindNearest(RelativeCharacterType type) => FindNearest(type, Object.Position);

    /// <summary>Flying cats and the ship are never returned.</summary>
    public Unit? FindNearest(RelativeCharacterType type, Vector3 position)
    {
        // Compares two booleans: an enemy seeking foes gives false == false, hence a party; an
        // enemy seeking friends gives true == false, hence an enemy.
        var seeksParty = type == RelativeCharacterType.Friends == (Type == CharacterType.Party);
        return seeksParty
            ? UnitManager.Instance?.FindNearestParty(position)
            : UnitManager.Instance?.FindNearestSearchableEnemy(position);
    }
}
