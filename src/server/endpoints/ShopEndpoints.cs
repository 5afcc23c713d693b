namespace Orvane.Server;

/// <summary>The medal exchange and gift codes. Nothing costs real money, so the list of diamond packs is empty.</summary>
internal sealed class ShopEndpoints : Endpoints
{
    [Path("/medal_exchange_gifts/find")]
    public object FindGifts() => new
    {
        gifts = Records.All<MedalGift>().Select(gift => new
        {
            id = gift.Id,
            formTypeId = gift.Type,
            formId = gift.FormId,
            amount = gift.Amount,
            medal = gift.Medal,
            beganAt = 0,
            endedAt = 0,
            pickupBeganAt = 0,
            pickupEndedAt = 0,
        }),
    };

    /// <summary>Charges the medals. The client adds the gift with a separate present request.</summary>
    [Path("/medal_exchange_gifts/update")]
    public void PayGift(int medalExchangeGiftId, int medal)
    {
        if (Records.Find<MedalGift>(medalExchangeGiftId) is not { } gift || medal < gift.Medal)
            throw new Refusal(Refusal.NotAllowed);
        Player.PayMedal(medal);
    }

    [Path("/purchase/index")]
    public object FindCoins() => new { coins = Array.Empty<object>() };

    [Path("/purchase/remaining_coin")]
    public object CountCoins() => new { coins = new { free = Player.User.PricedCoin, purchased = 0 } };

    [Path("/url_scheme_gifts/receive")]
    public object ReceiveCode(string code)
    {
        if (Records.All<GiftCode>().FirstOrDefault(gift => gift.Code == code) is not { } gift)
            throw new Refusal("このギフトコードは使えません");
        if (Player.GiftCodes.Contains(code))
            throw new Refusal("このギフトは、もう受け取っています");
        Player.GiftCodes.Add(code);
        Player.AddPresent(gift.Type, gift.FormId, gift.Amount, $"ギフト「{gift.Name}」", Now);
        return new { name = gift.Name, count = gift.Amount };
    }
}
