using Orvane.Nets;

namespace Orvane.MedalExchangeGifts;

public sealed class FindRequest : Request<FindResponse>
{
    public override string Path => "/medal_exchange_gifts/find.mpac";
}

/// <summary>The current offers, split into monthly units, other units and everything else.</summary>
public sealed class FindResponse : Response
{
    public List<MedalGift>? MonthlyUnitGifts { get; private set; }
    public List<MedalGift>? UnitGifts { get; private set; }
    public List<MedalGift>? OtherGifts { get; private set; }

    public override void Parse(Dictionary<string, object?> reply)
    {
        var gifts = (reply["gifts"] is List<object?> ? reply.Maps("gifts") : [])
            .Select(data => new MedalGift(data)).Where(gift => gift.enabled).ToLookup(gift => gift.giftType);
        MonthlyUnitGifts = [.. gifts[MedalGiftType.MonthlyUnitGifts]];
        UnitGifts = [.. gifts[MedalGiftType.UnitGifts]];
        OtherGifts = [.. gifts[MedalGiftType.OtherGifts]];
    }
}

/// <summary>Pays for an offer.</summary>
public sealed class UpdateRequest(MedalGift gift) : Request
{
    public override string Path => "/medal_exchange_gifts/update.mpac";
    public override Method Method => Method.Post;

    public override Dictionary<string, object> CreateParameters() => new()
    {
        ["medal"] = gift.medal,
        ["form_id"] = gift.form_id,
        ["form_type_id"] = (int)gift.type,
        ["medal_exchange_gift_id"] = gift.id,
    };
}
