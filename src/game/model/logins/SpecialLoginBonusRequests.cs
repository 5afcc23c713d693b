using Orvane.Belongings;
using Orvane.Nets;

namespace Orvane.SpecialLoginBonuses;

public sealed class ReceiveRequest : Request<ReceiveResponse>
{
    public override string Path => "/special_login_bonuses/receive.mpac";
    public override Method Method => Method.Post;
}

public sealed class ReceiveResponse : Response
{
    public override bool IsOptional => true;
    public override string ListKey => "bonuses";

    public SpecialLoginBonus[] SpecialLoginBonuses { get; private set; } = [];

    public override void Parse(Dictionary<string, object?> reply) =>
        SpecialLoginBonuses = reply.ContainsKey(ListKey) ? reply.ParseValidEntries(ListKey, entry => new SpecialLoginBonus(entry)) : [];
}
