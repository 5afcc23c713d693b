using Orvane.Nets;

namespace Orvane.Battles;

/// <summary>Pays for continuing a lost battle.</summary>
public sealed class ContinueRequest(int pricedCoin, Chapter chapter) : Request
{
    public override string Path => "/battles/continue.mpac";
    public override Method Method => Method.Post;
    public bool IsMaster { get; init; }

    public override Dictionary<string, object> CreateParameters() => new()
    {
        ["consume_priced_coin"] = pricedCoin,
        ["chapter"] = chapter.CreateParameter(),
        ["is_master"] = IsMaster,
    };
}
