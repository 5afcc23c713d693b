/*
 * Fetches the advent schedules with a request that adds no parameters; Parse builds an
 * AdventSchedule from entries under "advents" and replaces the array.
 */
using Orvane.Belongings;
using Orvane.Nets;

namespace Orvane.Advents;

public sealed class FindRequest : Request<FindResponse>
{
    public override string Path => "/advents/find.mpac";
}

public sealed class FindResponse : Response
{
    public AdventSchedule[] AdventSchedules { get; private set; } = [];

    public override void Parse(Dictionary<string, object?> reply) =>
        AdventSchedules = reply.ParseValidEntries("advents", data => new AdventSchedule(data));
}
