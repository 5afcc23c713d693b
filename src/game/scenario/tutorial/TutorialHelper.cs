using System.Numerics;
using Orvane.Assets;
using Orvane.Battles;

namespace Orvane.Commons;

/// <summary>Direct changes to the running battle, with which the tutorial stages its lessons.</summary>
public static class TutorialHelper
{
    private static UnitManager Units => Battle.Instance.UnitManager;

    /// <summary>The player's units on the field, without the ship.</summary>
    public static List<PartyUnit> FindCats() => Units.FindParties().FindAll(unit => !unit.IsDefenseLine);

    /// <summary>Finds a cat by its slot, or an enemy by its instance id.</summary>
    public static Unit? FindUnit(CharacterType type, int id) => type switch
    {
        CharacterType.Party => Units.FindParty(id),
        CharacterType.Enemy => Units.FindEnemy(id),
        _ => null,
    };

    public static void HealEnemies(GameObjectContainer effect) =>
        Units.FindEnemies().ForEach(enemy => HealUtil.Heal(enemy, enemy, 1f, effect));

    public static void HealShip()
    {
        if (DefenseLineUnit.Instance is { } ship)
            ship.IncreaseLife(ship.TotalLife - ship.Life);
    }

    public static void KillParties() => FindCats().ForEach(Kill);

    public static void KillEnemy(int instanceId) => Kill(Units.FindEnemy(instanceId));

    public static void IncreaseFood(int amount) => Battle.Instance.Energy.IncreaseMoney(amount, Vector3.Zero);

    public static void DecreaseBombTime(float seconds) => Battle.Instance.Energy.DecreaseBeganBombChargeTime(seconds);

    /// <summary>The buttons keep their look, and the launcher stays usable.</summary>
    public static void SetEnableUIButtons(bool isOn)
    {
        foreach (var button in Battle.Instance.UITransform.Object.AllInChildren<Button>())
            button.Object.Get<Graphic>()?.TakesTouches = isOn;
        foreach (var slot in Battle.Instance.DuverePanel.Units)
            slot.SetRaycast(isOn);
    }

    private static void Kill(Unit? unit) => unit?.IncreaseLife(-unit.Life);
}
