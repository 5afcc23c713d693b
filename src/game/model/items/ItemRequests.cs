using Orvane.Nets;

namespace Orvane.Items;

/// <summary>Fetches the player's usable items.</summary>
public sealed class FindRequest : Request<FindResponse>
{
    public override string Path => "/items/find.mpac";
}

/// <summary>The item counts by type.</summary>
public sealed class FindResponse : Response
{
    public Dictionary<LimitOver.Type, int> LimitOvers { get; } = [];
    public Dictionary<SpecialQuestItem.Type, int> SpecialQuests { get; } = [];
    public Dictionary<GachaTicket.Type, int> GachaTickets { get; } = [];
    public Dictionary<ApHealItem.Type, int> ApHealItems { get; } = [];

    public override void Parse(Dictionary<string, object?> reply)
    {
        foreach (var item in reply.MapsIfAny("items"))
        {
            var (id, count) = (item.Int("item_id"), item.Int("cnt"));
            switch ((ItemType)item.Int("item_type"))
            {
                case ItemType.LimitOver:
                    LimitOvers[(LimitOver.Type)id] = count;
                    break;
                case ItemType.SpecialQuestItem:
                    SpecialQuests[(SpecialQuestItem.Type)id] = count;
                    break;
                case ItemType.GachaTicket:
                    GachaTickets[(GachaTicket.Type)id] = count;
                    break;
                case ItemType.ApHealItem:
                    ApHealItems[(ApHealItem.Type)id] = count;
                    break;
            }
        }
    }
}

/// <summary>Debug only: gives the player items.</summary>
public sealed class DebugAddRequest(ItemType type, int id, int count) : Request
{
    public override string Path => "/items/debug_add.mpac";
    public override Method Method => Method.Post;
    public override Dictionary<string, object> CreateParameters() => new() { ["item_type"] = (int)type, ["item_id"] = id, ["cnt"] = count };
}
