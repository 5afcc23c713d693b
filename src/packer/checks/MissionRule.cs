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
            if (mission.targetValue > LimitOf(records, mission.group))
                records.Fault(mission, $"targetValue: The content does not let {mission.group} reach {mission.targetValue}.");
        }

        // A counter unlocks only the successors of its first open mission, so its missions must be open one after another.
        foreach (var chain in records.Of<MissionForm>().Where(mission => mission.type == MissionType.Normal).GroupBy(m => m.group))
        {
            foreach (var mission in chain.Where(one => chain.Any(other => one.id > other.id && !AreInSequence(one, other))))
                records.Fault(mission, $"Another mission of {chain.Key} can be open at the same time.");
        }
    }

    private static bool AreInSequence(MissionForm one, MissionForm other) =>
        Successors(one).Contains(other) || Successors(other).Contains(one);

    private static List<MissionForm> Successors(MissionForm mission)
    {
        List<MissionForm> found = [mission];
        for (var i = 0; i < found.Count; i++)
            found.AddRange([.. found[i].GainedMissions.OfType<MissionForm>().Except(found)]);
        return found;
    }

    /// <summary>The highest value of a counter that depends on which cats, ships, ranks or enemies exist.</summary>
    private static int LimitOf(RecordCheck records, MissionGroup group)
    {
        var cats = records.Of<PartyForm>().Select(family => (Spec: family.BaseSpecForm, CanEvolve: family.MaxEvolveCount > 0));
        var name = group.ToString();
        return group switch
        {
            MissionGroup.Dictionary => records.Of<PartySpecForm>().Count(),
            MissionGroup.UserRank => records.Of<RankForm>().Count(),
            MissionGroup.DailyReview => 0,
            < MissionGroup.DailyBossDestroy when Has("DefaultMaxLevel") =>
                cats.Count(cat => name == $"{cat.Spec?.elementType}{cat.Spec?.rarity}PartyDefaultMaxLevel"),
            _ when Has("Evolved") => cats.Count(cat => cat.CanEvolve && name == $"{cat.Spec?.rarity}PartyEvolved"),
            _ when Has("GradeUpMax") => cats.Count(cat => name == $"{cat.Spec?.rarity}PartyGradeUpMax"),
            _ when Has("Ship") => records.Of<ShipForm>().Count(),
            _ when Achievement.FindTribe(group) is { } tribe && !records.Of<EnemySpecForm>().Any(enemy => enemy.tribalName == tribe) => 0,
            _ => int.MaxValue,
        };

        bool Has(string part) => name.Contains(part, StringComparison.Ordinal);
    }
}
