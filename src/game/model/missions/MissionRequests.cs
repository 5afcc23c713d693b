using Orvane.Nets;

namespace Orvane.Missions;

public sealed class FindRequest : Request<FindResponse>
{
    public override string Path => "/missions/find.mpac";
}

public sealed class FindResponse : Response
{
    public Dictionary<string, object?>[] Params { get; private set; } = [];

    public override void Parse(Dictionary<string, object?> reply) => Params = reply.MapsIfAny("missions");
}
