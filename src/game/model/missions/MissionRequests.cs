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

/// <summary>Marks a mission's reward as received.</summary>
public class ReceiveRequest : Request
{
    public override string Path => "/missions/receive.mpac";
    public override Method Method => Method.Post;

    public virtual int Id { set => Parameters["mission_id"] = value; }
    public DateTime ReceivedAt { set => Parameters["received_at"] = UnixTime.FromDateTime(value); }

    protected Dictionary<string, object> Parameters { get; } = [];

    public override Dictionary<string, object> CreateParameters() => Parameters;
}

/// <summary>Reports unlocked missions.</summary>
public sealed class AddNextRequest(MissionForm[] missionForms) : Request
{
    public override string Path => "/missions/add_next.mpac";
    public override Method Method => Method.Post;
    public override Dictionary<string, object> CreateParameters() =>
        new() { ["next_missions"] = missionForms.Select(form => form.id).ToList() };
}
