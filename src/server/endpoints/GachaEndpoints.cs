using System.Globalization;
using Capsule = Orvane.Server.GachaOffer.Capsule;

namespace Orvane.Server;

internal sealed class GachaEndpoints : Endpoints
{
    private const int Unlimited = -1;
    private const int SecondsPerHour = 60 * 60;

    /// <summary>Added to the stars for the group id of the last cat's rates.</summary>
    private const int LastCatGroups = 5;

    [Path("/gachas/find")]
    public object Find() => new { gachas = Records.All<GachaForm>().Where(IsOnOffer).Select(Describe) };

    /// <param name="count">The number of cats. Only a draw paid with gacha points may request fewer than the record's count.</param>
    [Path("/gachas/execute")]
    public object Draw(int gachaId, int count)
    {
        var (gacha, offer) = FindOffer(gachaId);
        Refusal.Unless(count == gacha.Count || gacha.Type == GachaType.DuvereCoin && count >= 1 && count < gacha.Count);
        Pay(gacha, count);

        var cats = new LastDraw.Cat[count];
        for (var i = 0; i < count; i++)
            cats[i] = AddCat(offer.Draw(count > 1 && i == count - 1 ? LastCapsuleOf(gacha) : Capsule.Ordinary, Random));
        Player.Draws[gachaId] = DrawsOf(gacha) + 1;
        Player.LastDraw = new LastDraw(gachaId, cats);

        Present[] omakes = offer.Omake is { } extra
            ? [Player.AddPresent(extra.Type, extra.FormId, extra.Amount, $"「{gacha.Name}」のおまけです", Now)]
            : [];
        return new { partyIds = cats.Select(cat => cat.PartyId), omakes, gacha = Describe(gacha) };
    }

    /// <summary>Returns no cats unless the player's latest draw is of this gacha and came after the given number of its draws.</summary>
    [Path("/gachas/last_draw")]
    public object FindLastDraw(int gachaId, int after) =>
        Player.LastDraw is { } draw && draw.GachaId == gachaId && Records.Find<GachaForm>(gachaId) is { } gacha && DrawsOf(gacha) > after
            ? new { cats = draw.Cats, gacha = Describe(gacha) }
            : new { cats = Array.Empty<LastDraw.Cat>() };

    /// <summary>The rates of the player's next draw. Where the last cat has its own, they are listed as further groups.</summary>
    [Path("/gachas/probability")]
    public object FindRates(int gachaId)
    {
        var (gacha, offer) = FindOffer(gachaId);
        var rates = offer.Rates(Capsule.Ordinary).ToArray();
        var lastRates = offer.Rates(LastCapsuleOf(gacha)).ToArray();
        return new
        {
            gachaBalls = rates.Select(rate => new
            {
                partyId = rate.Cat,
                groupId = rate.Stars,
                limitedPeriod = offer.Guests.Contains(rate.Cat),
                appearanceRateUp = offer.RateUp.Contains(rate.Cat),
                probability = Percent(rate.Percent),
            }),
            // The client lists the groups in reverse.
            gachaGroups = Groups(lastRates.SequenceEqual(rates) ? [] : lastRates, LastCatGroups, "さいごの一匹 ").Concat(Groups(rates, 0, "")),
        };
    }

    private static IEnumerable<object> Groups(GachaOffer.Rate[] rates, int idOffset, string prefix) =>
        rates.GroupBy(rate => rate.Stars).Select(rarity => new
        {
            groupId = rarity.Key + idOffset,
            groupName = $"{prefix}★{rarity.Key}",
            probability = Percent(rarity.Sum(rate => rate.Percent)),
        });

    private static string Percent(double share) => string.Create(CultureInfo.InvariantCulture, $"{share:0.##}%");

    private void Pay(GachaForm gacha, int count)
    {
        switch (gacha.Type)
        {
            case GachaType.PricedCoin:
                Player.PayPricedCoin(gacha.Cost);
                break;
            case GachaType.DuvereCoin:
                Player.PayDuvereCoin(gacha.Cost / gacha.Count * count);
                break;
            case GachaType.Tutorial:
                break;
            default:
                Player.TakeItem(ItemType.GachaTicket, (int)gacha.Ticket, gacha.Cost);
                break;
        }
    }

    private LastDraw.Cat AddCat(int id)
    {
        var before = Player.Parties.Find(unit => unit.PartyId == id);
        var isSurplus = before is { HasParty: true, GradeUpCount: Unit.MaxGradeUps };
        return new(id, IsNew: before is null, WasSold: before is { HasParty: false }, GiveCat(id).GradeUpCount, isSurplus);
    }

    private Capsule LastCapsuleOf(GachaForm gacha) =>
        gacha.CeilCount > 0 && (DrawsOf(gacha) + 1) % gacha.CeilCount == 0 ? Capsule.Ceiling : Capsule.Last;

    private (GachaForm Gacha, GachaOffer Offer) FindOffer(int id) =>
        Records.Find<GachaForm>(id) is { } gacha && IsOnOffer(gacha)
            ? (gacha, Records.Find<GachaOffer>(id)!)
            : throw new Refusal("このガチャは終わりました");

    private bool IsOnOffer(GachaForm gacha) =>
        Records.Find<GachaOffer>(gacha.Id) is { } offer
        && PeriodOf(offer.When).IsOpen
        && (!offer.When.IsPerAccount || Time < Player.User.CreatedAt + LimitHours(offer) * SecondsPerHour)
        && RemainingDraws(gacha) != 0
        && (gacha.Type != GachaType.Tutorial || Player.User.Scenarios.GetValueOrDefault(Profile.Tutorial) != Profile.Finished);

    /// <summary>The client counts a personal deadline in whole hours from the account's creation, so the offer ends on one.</summary>
    private long LimitHours(GachaOffer offer) =>
        offer.When.IsPerAccount ? (PeriodOf(offer.When).EndedAt + 1 - Player.User.CreatedAt) / SecondsPerHour : 0;

    private int DrawsOf(GachaForm gacha) => Player.Draws.GetValueOrDefault(gacha.Id);

    private int RemainingDraws(GachaForm gacha) => gacha.LimitCount == 0 ? Unlimited : Math.Max(0, gacha.LimitCount - DrawsOf(gacha));

    private object Describe(GachaForm gacha)
    {
        var offer = Records.Find<GachaOffer>(gacha.Id)!;
        var period = PeriodOf(offer.When);
        return new
        {
            gachaId = gacha.Id,
            setId = gacha.SetId,
            orderId = gacha.OrderId,
            gachaCount = gacha.Count,
            cost = gacha.Cost,
            limitCount = gacha.LimitCount,
            enabled = true,
            beganAt = period.BeganAt,
            endedAt = period.EndedAt,
            remainCount = RemainingDraws(gacha),
            limitTimeHour = LimitHours(offer),
            choiceCount = DrawsOf(gacha),
        };
    }
}
