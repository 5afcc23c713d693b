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

    /// <summary>Opens the caves for a purse and the factory for a screwdriver. Where the player has neither yet, the item stays.</summary>
    public override void Use()
    {
        var worlds = GameData.Instance.Chapters.GetBelongingWorlds(QuestType.Key);
        var (factory, caves) = (worlds.ElementAtOrDefault(0), worlds.ElementAtOrDefault(1));
        if ((type <= Type.NormalCoinGold ? caves : factory) is not { } world)
        {
            MessageDialogController.Create<MessageDialogController>(new MessageDialogParameter(displayName, "まだ、あける所がありません。"));
            return;
        }
        Frameworks.Controller.Create("AreaSelect", new KeyQuestParameter { world = world, area = world.CalculateBelongingAreas().LastOrDefault() });
        MenuController.SetFooterStatus(FooterStatus.Home);
    }
}
