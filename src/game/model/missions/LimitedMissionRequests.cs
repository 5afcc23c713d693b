using System.Globalization;
using Orvane.Nets;

namespace Orvane.LimitedMissions;

public sealed class FindRequest : Request<FindResponse>
{
    public override string Path => "/limited_missions/find.mpac";
    public override Dictionary<string, object> CreateParameters() => new()
    {
        ["updated_ats"] = MissionData.Instance.LimitedMissions.Belongings.ToDictionary(
            mission => mission.Id.ToString(CultureInfo.InvariantCulture),
            object (mission) => UnixTime.FromDateTime(mission.MasterUpdatedTime)),
    };
}

public sealed class FindResponse : Response
{
    public Dictionary<string, object?>[] Params { get; private set; } = [];

    public override void Parse(Dictionary<string, object?> reply) => Params = reply.MapsIfAny("limited_missions");
}

public sealed class ReceiveRequest : Missions.ReceiveRequest
{
    public override string Path => "/limited_missions/receive.mpac";
    public override int Id { set => Parameters["limited_mission_id"] = value; }
}

public sealed class AddAchievedCountRequest(LimitedMission mission, int value) : Request
{
    public override string Path => "/limited_missions/add_achieved_count.mpac";
    public override Method Method => Method.Post;
    public override Dictionary<string, object> CreateParameters() => new() { ["limited_mission_id"] = mission.Id, ["value"] = value };
}
