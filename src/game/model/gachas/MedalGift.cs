using Orvane.Nets;

namespace Orvane;

/// <summary>An offer in the medal exchange. A time that is not set is <see cref="DateTime.MinValue"/>.</summary>
public sealed class MedalGift
{
    public ResourceType type;
    public int id;
    public int form_id;
    public int count;
    public int medal;
    public DateTime beganTime;
    public DateTime endedTime;
    public DateTime pickupBeganTime;
    public DateTime pickupEndTime;

    public MedalGift() { }

    public MedalGift(Dictionary<string, object?> data)
    {
        type = (ResourceType)data.Int("form_type_id");
        id = data.Int("id");
        form_id = data.Int("form_id");
        count = data.Int("amount");
        medal = data.Int("medal");
        beganTime = data.TimeIfSet("began_at");
        endedTime = data.TimeIfSet("ended_at");
        pickupBeganTime = data.TimeIfSet("pickup_began_at");
        pickupEndTime = data.TimeIfSet("pickup_ended_at");
    }

    public bool IsParty => type == ResourceType.Party;
    public bool enabled => beganTime <= ServerTime.Now && (endedTime == default || ServerTime.Now <= endedTime);

    /// <summary>A unit is featured if its feature has begun or has not ended; either is enough.</summary>
    public MedalGiftType giftType =>
        !IsParty ? MedalGiftType.OtherGifts
        : pickupBeganTime != default && pickupBeganTime < ServerTime.Now || pickupEndTime > ServerTime.Now ? MedalGiftType.MonthlyUnitGifts
        : MedalGiftType.UnitGifts;

    public bool IsAffordable => Data.Player.Medal >= medal;

    /// <summary>Whether this is a ship that the player owns or that waits in the present box.</summary>
    public bool IsOwnedShip => type == ResourceType.Ship
        && (Data.Ships.Contains(form_id) || Data.Presents.GetPresents.Any(gift => gift.formType == type && gift.formId == form_id));

    private static GameData Data => GameData.Instance;

    public Content GetContent() => ContentManager.GetContent(type, form_id, count);

    /// <summary>
    /// Pays the medals and sends the reward to the present box. Both requests share a batch, so the server applies both or neither.
    /// Does nothing if the player has too few medals.
    /// </summary>
    public void Exchange(Action completion)
    {
        if (!IsAffordable)
            return;
        Net.Instance.AddRequest(new MedalExchangeGifts.UpdateRequest(this), _ => Data.Player.SpendMedal(medal)).Next(() =>
        {
            Data.Save();
            completion();
        });
        Data.Presents.AddPresent(
            new Present { formType = type, formId = form_id, amount = count, description = GameText.Instance.presentMedalExchange });
    }
}
