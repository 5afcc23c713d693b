using System.Globalization;
using Orvane.Calendar;

namespace Orvane.Server;

/// <summary>The medal exchange, the shop and gift codes. Nothing costs real money: the diamond packs are samples.</summary>
internal sealed class ShopEndpoints : Endpoints
{
    [Path("/medal_exchange_gifts/find")]
    public object FindGifts() => new
    {
        gifts =
            from gift in Records.All<MedalGift>()
            let period = PeriodOf(gift.When)
            where period.IsOpen
            select new
            {
                id = gift.Id,
                formTypeId = gift.Type,
                formId = gift.FormId,
                amount = gift.Amount,
                medal = gift.Medal,
                beganAt = period.BeganAt,
                endedAt = period.EndedAt,
                pickupBeganAt = period.BeganAt,
                pickupEndedAt = period.EndedAt,
            },
    };

    [Path("/medal_exchange_gifts/update")]
    public void Exchange(int medalExchangeGiftId, int medal)
    {
        if (Records.Find<MedalGift>(medalExchangeGiftId) is not { } gift || !PeriodOf(gift.When).IsOpen)
            throw new Refusal("この品の交換は終わりました");
        Refusal.Unless(medal == gift.Medal);
        Player.PayMedal(gift.Medal);
        Player.AddUnclaimedPresent(gift.Type, gift.FormId, gift.Amount, "メダルと交換した品です", Now);
    }

    [Path("/purchase/index")]
    public object FindCoins() => new
    {
        coins = Records.All<DiamondPack>().Select(pack => new
        {
            typeId = pack.TypeId,
            name = pack.Name,
            description = pack.Description,
            amount = pack.Amount,
            price = 0,
            identifier = $"sample{pack.Id}",
            morvikProductId = "",
            platformTypeId = 0,
        }),
    };

    [Path("/purchase/remaining_coin")]
    public object CountCoins() => new { coins = new { free = Player.User.PricedCoin, purchased = 0 } };

    [Path("/url_scheme_gifts/receive")]
    public object ReceiveCode(string code)
    {
        if (Records.All<GiftCode>().FirstOrDefault(gift => gift.Code == code) is not { } gift)
            throw new Refusal("このギフトコードは使えません");
        // In some time zones, the window's last day is not over yet.
        var beganAt = PeriodOf(gift.When, Now - Period.ZoneSpread).BeganAt;
        var uses = Player.GiftCodes.Select(use => use.Split(' ')).Where(use => use[0] == code);
        if (uses.Any(use => gift.When == Recurrence.Always
            || use is [_, var window] && Period.IsSame(long.Parse(window, CultureInfo.InvariantCulture), beganAt)))
            throw new Refusal("このギフトは、もう受け取っています");
        Player.GiftCodes.Add(gift.When == Recurrence.Always ? code : $"{code} {beganAt}");
        Player.AddPresent(gift.Type, gift.FormId, gift.Amount, $"ギフト「{gift.Name}」", Now);
        return new { name = gift.Name, count = gift.Amount };
    }
}
