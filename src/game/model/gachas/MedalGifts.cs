using Orvane.Assets;

namespace Orvane;

public enum MedalGiftType
{
    MonthlyUnitGifts = 0,
    UnitGifts = 1,
    OtherGifts = 2,
}

/// <summary>The current offers in the medal exchange.</summary>
public sealed class MedalGifts
{
    private readonly Dictionary<MedalGiftType, List<MedalGift>> _gifts = [];

    public IEnumerable<MedalGift> Values => _gifts.Values.SelectMany(gifts => gifts).Distinct();

    /// <summary>Null keeps the previous list.</summary>
    public void Set(MedalGiftType type, List<MedalGift>? gifts)
    {
        if (gifts is not null)
            _gifts[type] = gifts;
    }

    public void Set(MedalExchangeGifts.FindResponse reply)
    {
        Set(MedalGiftType.MonthlyUnitGifts, reply.MonthlyUnitGifts);
        Set(MedalGiftType.UnitGifts, reply.UnitGifts);
        Set(MedalGiftType.OtherGifts, reply.OtherGifts);
    }

    public List<MedalGift> Get(MedalGiftType type) => _gifts.GetValueOrDefault(type, []);

    public void AddToRequest(Asset.DependencyMode dependencyMode)
    {
        foreach (var gift in Values)
        {
            ContentManager.AddAssetToRequest(gift.type, gift.form_id, dependencyMode);
            if (gift.IsParty && dependencyMode == Asset.DependencyMode.WithChild)
                Form.AddToRequest<PartySpecForm>(gift.form_id, dependencyMode, [typeof(PartyLevelBonusForm)]);
        }
    }
}
