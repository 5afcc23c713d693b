/*
 * Fetches the player's treasure powers; FindResponse has each entry parsed by TreasurePower, which
 * also fills in its treasures.
 */
using Orvane.Belongings;
using Orvane.Nets;

namespace Orvane.TreasurePowers;

public sealed class FindRequest : Request<FindResponse>
{
    public override string Path => "/treasure_powers/find.mpac";
}

public sealed class FindResponse : Response
{
    public TreasurePower[] TreasurePowers { get; private set; } = [];

    public override void Parse(Dictionary<string, object?> reply) => TreasurePowers = reply.ParseList<TreasurePower>("treasure_powers");
}
