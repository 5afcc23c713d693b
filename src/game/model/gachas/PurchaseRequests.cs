using Orvane.Nets;

namespace Orvane.Purchases;

/// <summary>Fetches the diamond packs of the shop.</summary>
public sealed class FindRequest(AgeVerification age) : Request<FindResponse>
{
    public override string Path => "/purchase/index.mpac";
    public override Dictionary<string, object> CreateParameters() => new() { ["age"] = age.ToString() };
}

public sealed class FindResponse : Response
{
    public List<PricedCoin> PricedCoins { get; private set; } = [];

    public override void Parse(Dictionary<string, object?> reply) => PricedCoins = [.. reply.MapsIfAny("coins").Select(PricedCoin.Parse)];
}

public sealed class RemainingCoinRequest : Request<RemainingCoinResponse>
{
    public override string Path => "/purchase/remaining_coin.mpac";
}

/// <summary>The player's diamonds by origin.</summary>
public sealed class RemainingCoinResponse : Response
{
    public int free;
    public int purchased;

    public override void Parse(Dictionary<string, object?> reply)
    {
        var coins = reply.Map("coins");
        (free, purchased) = (coins.Int("free"), coins.Int("purchased"));
    }
}
