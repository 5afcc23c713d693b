using Orvane.Belongings;
using Orvane.Nets;

namespace Orvane.EvolutiveItems;

public sealed class FindRequest : Request<FindResponse>
{
    public override string Path => "/evolutive_items/find.mpac";
}

public sealed class FindResponse : Response
{
    public EvolutiveItem[] EvolutiveItems { get; private set; } = [];

    public override void Parse(Dictionary<string, object?> reply) => EvolutiveItems = reply.ParseList<EvolutiveItem>("items");
}

/// <summary>Debug only: gives the player materials.</summary>
public sealed class DebugAddRequest(int id, int count) : Request
{
    public override string Path => "/evolutive_items/debug_add.mpac";
    public override Method Method => Method.Post;
    public override Dictionary<string, object> CreateParameters() => new() { ["item_id"] = id, ["cnt"] = count };
}
