using Orvane.Nets;

namespace Orvane.Battles;

/// <summary>Tells the server that a battle starts or resumes.</summary>
/// <param name="stamina">The cost; 0 for guests and for a resumed battle.</param>
public sealed class StartRequest(Chapter chapter, int shipId, bool isMaster, bool isRestore, int stamina) : Request
{
    public override string Path => "/battles/start.mpac";
    public override Method Method => Method.Post;

    public override Dictionary<string, object> CreateParameters()
    {
        var form = chapter.Form!;
        return new()
        {
            ["chapter"] = chapter.CreateParameter(),
            ["ship_id"] = shipId,
            ["is_master"] = isMaster,
            ["is_restore"] = isRestore,
            ["consume_stamina"] = stamina,
            ["consume_item_type"] = (int)form.ConsumableItemType,
            ["consume_item_id"] = form.ConsumableItemId,
            ["consume_item_count"] = form.ConsumableItemCount,
            ["quest_id"] = form.Quest?.id ?? 0,
        };
    }
}
