namespace Orvane;

public sealed partial class GameData
{
    public readonly ItemCounter<SpecialQuestItem.Type> specialQuestItems = new();
    public readonly ItemCounter<GachaTicket.Type> gachaTickets = new();
    public readonly ItemCounter<LimitOver.Type> limitOvers = new();
    public readonly ItemCounter<ApHealItem.Type> apHealItems = new();

    public int GetLimitOverCount(LimitOver.Type type) => limitOvers.GetCount(type);
    public void SpendLimitOver(LimitOver.Type type, int count = 1) => limitOvers.Spend(type, count);
    public void AddLimitOver(LimitOver.Type type, int count) => limitOvers.Add(type, count);
    public bool ReceivableLimitOver(LimitOver.Type type, int count) => limitOvers.Receivable(type, count);
    public void SetLimitOvers(IReadOnlyDictionary<LimitOver.Type, int> counts) => limitOvers.Set(counts);
    public Dictionary<LimitOver.Type, int> GetHasLimitOvers() => limitOvers.GetHas();

    public int GetSpecialQuestItemCount(SpecialQuestItem.Type type) => specialQuestItems.GetCount(type);
    public void SpendSpecialQuestItem(SpecialQuestItem.Type type, int count = 1) => specialQuestItems.Spend(type, count);
    public void AddSpecialQuestItem(SpecialQuestItem.Type type, int count) => specialQuestItems.Add(type, count);
    public bool ReceivableSpecialQuestItem(SpecialQuestItem.Type type, int count) => specialQuestItems.Receivable(type, count);
    public void SetSpecialQuestItems(IReadOnlyDictionary<SpecialQuestItem.Type, int> counts) => specialQuestItems.Set(counts);
    public Dictionary<SpecialQuestItem.Type, int> GetHasSpecialQuestItems() => specialQuestItems.GetHas();

    public int GetGachaTicketCount(GachaTicket.Type type) => gachaTickets.GetCount(type);
    public void SpendGachaTicket(GachaTicket.Type type, int count = 1) => gachaTickets.Spend(type, count);
    public void AddGachaTicket(GachaTicket.Type type, int count) => gachaTickets.Add(type, count);
    public bool ReceivableGachaTicket(GachaTicket.Type type, int count) => gachaTickets.Receivable(type, count);
    public void SetGachaTickets(IReadOnlyDictionary<GachaTicket.Type, int> counts) => gachaTickets.Set(counts);
    public Dictionary<GachaTicket.Type, int> getHasGachaTickets() => gachaTickets.GetHas();

    public int GetApHealItemCount(ApHealItem.Type type) => apHealItems.GetCount(type);
    public void SpendApHealItem(ApHealItem.Type type, int count = 1) => apHealItems.Spend(type, count);
    public void AddApHealItem(ApHealItem.Type type, int count) => apHealItems.Add(type, count);
    public bool ReceivableApHealItem(ApHealItem.Type type, int count) => apHealItems.Receivable(type, count);
    public void SetApHealItems(IReadOnlyDictionary<ApHealItem.Type, int> counts) => apHealItems.Set(counts);

    public int GetItemCount(ItemType itemType, int id) => CounterOf(itemType)?.GetCount(id) ?? 0;

    public void SpendItem(ItemType itemType, int id, int count = 1) => CounterOf(itemType)?.Spend(id, count);

    public void AddItemCount(ItemType itemType, int id, int count) => CounterOf(itemType)?.Add(id, count);

    public bool ReceivableEvolutiveItem(int id, int count) => Item.Fits(_evolutiveItems.Find(id)?.Count ?? 0, count);

    public bool ReceivableCustomizeItem(int id, int count) => Item.Fits(_customizeItems.Find(id)?.Count ?? 0, count);

    private ItemCounter? CounterOf(ItemType itemType) => itemType switch
    {
        ItemType.LimitOver => limitOvers,
        ItemType.SpecialQuestItem => specialQuestItems,
        ItemType.GachaTicket => gachaTickets,
        ItemType.ApHealItem => apHealItems,
        _ => null,
    };
}
