/*
 * Fetches the time campaigns: the request supplies the path, and Parse turns the reply's entries
 * into TimeCampaign objects, replacing the initial empty array.
 */
using Orvane.Belongings;
using Orvane.Nets;

namespace Orvane.TimeCampaigns;

public sealed class FindRequest : Request<FindResponse>
{
    public override string Path => "/time_campaigns/find.mpac";
}

public sealed class FindResponse : Response
{
    public TimeCampaign[] timeCampaigns { get; private set; } = [];

    public override void Parse(Dictionary<string, object?> reply) =>
        timeCampaigns = reply.ParseValidEntries("time_campaigns", data => new TimeCampaign(data));
}
