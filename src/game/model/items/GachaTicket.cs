namespace Orvane;

/// <summary>A turn at a capsule machine that takes nothing else.</summary>
public sealed class GachaTicket() : Item(ItemType.GachaTicket)
{
    public enum Type
    {
        HighRareLimited = 1,
        SuperRareLimited = 2,
        UltraRareLimited = 3,
    }

    public readonly Type type;
    public readonly GachaType gachaType;

    public override void Use()
    {
        Frameworks.Controller.Create("Gacha", new GachaParameter { type = gachaType });
        MenuController.SetFooterStatus(FooterStatus.Gacha);
    }
}
