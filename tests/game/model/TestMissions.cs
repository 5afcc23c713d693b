namespace Orvane.Tests;

internal static class TestMissions
{
    /// <summary>Gives the client an open limited mission. Unlike a daily mission, it can count any group.</summary>
    public static LimitedMission AddLimited(MissionGroup group, int target = 100, string option = "", int groupId = 0)
    {
        var missions = MissionData.Instance.LimitedMissions;
        var mission = new LimitedMission(new()
        {
            ["limited_mission_id"] = missions.Count + 1,
            ["received_at"] = 0,
            ["updated_at"] = 0,
            ["achieved_count"] = 0,
            ["group_type"] = (int)group,
            ["target_value"] = target,
            ["option_value"] = option,
            ["group_id"] = groupId,
            ["ended_at"] = UnixTime.FromDateTime(ServerTime.Now.AddDays(1)),
        });
        missions.Add(mission);
        return mission;
    }
}
