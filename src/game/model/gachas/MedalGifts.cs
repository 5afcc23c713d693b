namespace Orvane;

public enum MedalGiftType
{
    MonthlyUnitGifts = 0,
    UnitGifts = 1,
    OtherGifts = 2,
}

/// <summary>An offer in the medal exchange.</summary>
public sealed class MedalGift
{
    public int id;
    public ResourceType type;
    public int form_id;
    public int count;
    public int medal;
}

/// <summary>The current offers in the medal exchange.</summary>
public sealed class MedalGifts
{
    private readonly Dictionary<MedalGiftType, List<MedalGift>> _gifts = [];

    public void Set(MedalGiftType type, List<MedalGift> gifts) => _gifts[type] = gifts;

    public List<MedalGift> Get(MedalGiftType type) => _gifts.GetValueOrDefault(type, []);
}
