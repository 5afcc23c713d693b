namespace Orvane;

/// <summary>An item (a ball of wool) that raises the level cap of a unit of the same rarity.</summary>
public sealed class LimitOver() : Item(ItemType.LimitOver)
{
    public enum Type
    {
        Rare = 1,
        HighRare = 2,
        SuperRare = 3,
        UltraRare = 4,
        ZORE800 = 5,
    }

    public readonly Type type;

    public override void Use() => PopupController.Create(ScreenNames.LimitOverSelect, new LimitOverSelectParameter { type = type });

    public static RarityType GetRarityType(Type type)
    {
        switch (type)
        {
            case Type.Rare:
                return RarityType.Rare;
            case Type.HighRare:
                return RarityType.HighRare;
            case Type.SuperRare or Type.ZORE800:
                return RarityType.SuperRare;
            case Type.UltraRare:
                return RarityType.UltraRare;
            default:
                Game.Current.Log.Error("存在しないレアリティです");
                return RarityType.None;
        }
    }
}
