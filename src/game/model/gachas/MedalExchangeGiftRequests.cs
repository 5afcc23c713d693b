using Orvane.Nets;

namespace Orvane.MedalExchangeGifts;

public sealed class FindRequest : Request<FindResponse>
{
    public override string Path => "/medal_exchange_gifts/find.mpac";
}

/// <summary>The current offers, split into monthly units, other units and everything else.</summary>
public sealed class FindResponse : Response
{
    public List<MedalGift> MonthlyUnitGifts { get; } = [];
    public List<MedalGift> UnitGifts { get; } = [];
    public List<MedalGift> OtherGifts { get; } = [];

    public override void Parse(Dictionary<string, object?> reply)
    {
        foreach (var data in reply.Maps("gifts").Where(data => new Offer(data).Enabled))
            ListFor(data).Add(ReadGift(data));
    }

    private static MedalGift ReadGift(Dictionary<string, object?> data) => new()
    {
        id = data.Int("id"),
        type = (ResourceType)data.Int("form_type_id"),
        form_id = data.Int("form_id"),
        count = data.Int("amount"),
        medal = data.Int("medal"),
    };

    private List<MedalGift> ListFor(Dictionary<string, object?> data)
    {
        if ((ResourceType)data.Int("form_type_id") != ResourceType.Party)
            return OtherGifts;
        var (began, ended) = (data.Long("pickup_began_at"), data.Long("pickup_ended_at"));
        var now = UnixTime.FromDateTime(ServerTime.Now);
        return began > 0 && began < now || ended > now ? MonthlyUnitGifts : UnitGifts;
    }

    private sealed class Offer(Dictionary<string, object?> data) : TimeWindow(data);
}
