namespace Orvane;

/// <summary>Lets the player into a cave of coins or a factory of ship parts.</summary>
public sealed class SpecialQuestItem() : Item(ItemType.SpecialQuestItem)
{
    public enum Type
    {
        NormalCoinBronze = 1,
        NormalCoinSilver = 2,
        NormalCoinGold = 3,
        ShipPowerUpItemBronze = 4,
        ShipPowerUpItemSilver = 5,
        ShipPowerUpItemGold = 6,
    }

    public readonly Type type;
}
