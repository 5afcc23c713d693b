namespace Orvane;

/// <summary>A ticket for one draw at a ticket-only gacha.</summary>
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

    public override void Use() => Frameworks.Controller.CreateAnew(ScreenNames.Gacha, new GachaParameter { type = gachaType });
}
