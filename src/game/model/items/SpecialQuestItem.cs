namespace Orvane;

/// <summary>The entry item of a key quest: the coin caves or the ship-part factory.</summary>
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

    /// <summary>Opens the caves for a purse and the factory for a screwdriver. Shows a message if that world is not unlocked yet.</summary>
    public override void Use()
    {
        var worlds = GameData.Instance.Chapters.GetWorlds(QuestType.Key);
        var (factory, caves) = (worlds.ElementAtOrDefault(0), worlds.ElementAtOrDefault(1));
        if ((type <= Type.NormalCoinGold ? caves : factory) is not { } world)
        {
            MessageDialogController.Create<MessageDialogController>(new MessageDialogParameter(displayName, "まだ、あける所がありません。"));
            return;
        }
        Frameworks.Controller.CreateAnew(
            ScreenNames.AreaSelect, new KeyQuestParameter { world = world, area = world.CalculateBelongingAreas().LastOrDefault() });
    }
}
