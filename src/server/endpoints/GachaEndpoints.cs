namespace Orvane.Server;

internal sealed class GachaEndpoints : Endpoints
{
    private const int Unlimited = -1;

    [Path("/gachas/find")]
    public object Find() => new { gachas = Records.All<GachaForm>().Where(IsOnOffer).Select(Describe) };

    /// <param name="count">The number of cats. Only a draw paid with gacha points may request fewer than the record's count.</param>
    [Path("/gachas/execute")]
    public object Draw(int gachaId, int count)
    {
        var (gacha, offer) = FindOffer(gachaId);
        if (count < 1 || count > gacha.Count || count != gacha.Count && gacha.Type != GachaType.DuvereCoin)
            throw new Refusal(Refusal.NotAllowed);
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
        Player.Draws[gachaId] = Player.Draws.GetValueOrDefault(gachaId) + 1;

        var cats = new int[count];
        for (var i = 0; i < count; i++)
        {
            cats[i] = Draw(offer, isLast: count > 1 && i == count - 1);
            Player.AddUnit(cats[i], Now);
        }
        return new { partyIds = cats, omakes = Array.Empty<Present>(), gacha = Describe(gacha) };
    }

    [Path("/gachas/probability")]
    public object FindRates(int gachaId)
    {
        var (_, offer) = FindOffer(gachaId);
        return new
        {
            gachaBalls =
                from share in offer.Shares
                from cat in share.Cats
                select new
                {
                    partyId = cat,
                    groupId = share.Stars,
                    limitedPeriod = false,
                    appearanceRateUp = false,
                    probability = Percent(share.Share / share.Cats.Length),
                },
            gachaGroups = offer.Shares.Select(share =>
                new { groupId = share.Stars, groupName = $"★{share.Stars}", probability = Percent(share.Share) }),
        };
    }

    private static string Percent(double share) => $"{share:0.##}%";

    private int Draw(GachaOffer offer, bool isLast)
    {
        var shares = Array.ConvertAll(offer.Shares, group => isLast ? group.LastShare ?? group.Share : group.Share);
        var at = Random.NextDouble() * shares.Sum();
        var index = 0;
        while (index < shares.Length - 1 && at >= shares[index])
            at -= shares[index++];
        var cats = offer.Shares[index].Cats;
        return cats[Random.Next(cats.Length)];
    }

    private (GachaForm Gacha, GachaOffer Offer) FindOffer(int id) =>
        Records.Find<GachaForm>(id) is { } gacha && IsOnOffer(gacha)
            ? (gacha, Records.Find<GachaOffer>(id)!)
            : throw new Refusal("このガチャは終わりました");

    private bool IsOnOffer(GachaForm gacha) => Records.Find<GachaOffer>(gacha.Id) is not null && RemainingDraws(gacha) != 0;

    private int RemainingDraws(GachaForm gacha) =>
        gacha.LimitCount == 0 ? Unlimited : Math.Max(0, gacha.LimitCount - Player.Draws.GetValueOrDefault(gacha.Id));

    private object Describe(GachaForm gacha) => new
    {
        gachaId = gacha.Id,
        setId = gacha.SetId,
        orderId = gacha.OrderId,
        gachaCount = gacha.Count,
        cost = gacha.Cost,
        limitCount = gacha.LimitCount,
        enabled = true,
        beganAt = 0,
        endedAt = 0,
        remainCount = RemainingDraws(gacha),
        limitTimeHour = 0,
        choiceCount = Player.Draws.GetValueOrDefault(gacha.Id),
    };
}
