namespace Orvane.Packing.Checks;

internal sealed class MissionRule : RecordRule
{
    public override void Run(RecordCheck records)
    {
        var days = records.Of<MissionForm>().Where(mission => mission.type == MissionType.Daily).ToLookup(mission => mission.day);
        foreach (var mission in records.Of<MissionForm>())
        {
            if (mission.star < 1 || mission.targetValue < 1 || mission.rewardCount < 1)
                records.Fault(mission, "star, targetValue and rewardCount must be at least 1.");
            if (Extend.GetMissionType(mission.group) != mission.type)
                records.Fault(mission, $"group: {mission.group} is not counted for {mission.type} missions.");

            // Daily missions expire with their day, so each must unlock the next day's.
            if (mission.type == MissionType.Daily
                && !mission.GainedMissions.Select(next => next!.id).Order().SequenceEqual(
                    days[(mission.day + 1) % Consts.DailyMissionsDuration].Select(next => next.id).Order()))
                records.Fault(mission, "_gainedMissions: A daily mission must list exactly the missions of the next day.");
        }
    }
}
