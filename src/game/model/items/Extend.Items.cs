namespace Orvane;

public static partial class Extend
{
    // Items and currencies are built-in assets: one folder per class, one file per enum value.
    public static PricedCoin? Load(PricedCoin.Type type) => Asset.Load<PricedCoin>($"PricedCoins/{type}.asset");
    public static NormalCoin? Load(NormalCoin.Type type) => Asset.Load<NormalCoin>($"NormalCoins/{type}.asset");
    public static DuvereCoin? Load(DuvereCoin.Type type) => Asset.Load<DuvereCoin>($"DuvereCoins/{type}.asset");
    public static Medal? Load(Medal.Type type) => Asset.Load<Medal>($"Medals/{type}.asset");
    public static LimitOver? Load(LimitOver.Type type) => Asset.Load<LimitOver>($"LimitOvers/{type}.asset");
    public static SpecialQuestItem? Load(SpecialQuestItem.Type type) => Asset.Load<SpecialQuestItem>($"SpecialQuestItems/{type}.asset");
    public static GachaTicket? Load(GachaTicket.Type type) => Asset.Load<GachaTicket>($"GachaTickets/{type}.asset");
    public static ApHealItem? Load(ApHealItem.Type type) => Asset.Load<ApHealItem>($"ApHealItems/{type}.asset");

    /// <summary>Loads an item by its item type and the numeric value of that type's enum.</summary>
    public static Item? Load(ItemType itemType, int type) => itemType switch
    {
        ItemType.LimitOver => Load((LimitOver.Type)type),
        ItemType.SpecialQuestItem => Load((SpecialQuestItem.Type)type),
        ItemType.GachaTicket => Load((GachaTicket.Type)type),
        ItemType.ApHealItem => Load((ApHealItem.Type)type),
        _ => null,
    };

    /// <summary>The element that is strong against this one.</summary>
    public static ElementType GetAdvantageElement(ElementType element) => element switch
    {
        ElementType.Fire => ElementType.Water,
        ElementType.Water => ElementType.Plant,
        ElementType.Plant => ElementType.Fire,
        ElementType.Light => ElementType.Dark,
        ElementType.Dark => ElementType.Light,
        _ => ElementType.None,
    };

    public static int GetMaxPlayersCount(RoomSizeType size) => size switch
    {
        RoomSizeType.Player2 => 2,
        RoomSizeType.Player3 => 3,
        _ => 0,
    };

    public static MissionType GetMissionType(MissionGroup group) => (int)group switch
    {
        >= (int)MissionType.Limited => MissionType.Limited,
        >= (int)MissionType.Daily => MissionType.Daily,
        _ => MissionType.Normal,
    };
}
