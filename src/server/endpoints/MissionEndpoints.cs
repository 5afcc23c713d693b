namespace Orvane.Server;

internal sealed class MissionEndpoints : Endpoints
{
    private const int DaysInCycle = 30;

    [Path("/missions/find")]
    public object Find() => new { missions = Player.Missions };

    [Path("/missions/receive")]
    public void Receive(int missionId, long receivedAt)
    {
        AddNext([missionId]);
        var mission = Player.Missions.Find(mission => mission.MissionId == missionId)!;
        // A daily mission pays again when its day of the cycle comes round.
        var isDueAgain = Records.Find<MissionForm>(missionId) is { IsDaily: true }
            && mission.ReceivedAt <= Now.AddDays(1 - DaysInCycle).ToUnixTimeSeconds();
        Refusal.Unless(receivedAt > 0 && (mission.ReceivedAt == 0 || isDueAgain));
        mission.ReceivedAt = receivedAt;
    }

    [Path("/missions/add_next")]
    public void AddNext(int[] nextMissions)
    {
        foreach (var id in nextMissions)
        {
            Records.Require(nameof(MissionForm), id);
            if (!Player.Missions.Exists(mission => mission.MissionId == id))
                Player.Missions.Add(new Mission { MissionId = id, CreatedAt = Time });
        }
    }

    /// <summary>Starts a new mission day: removes, adds and resets the listed missions, and drops the counts of other days.</summary>
    [Path("/users/increment_daily_mission")]
    public void StartDay(
        long dailyMissionChangedAt, int dailyMissionDay, int[] dailyMissionAdds, int[] dailyMissionDeletes, int[] dailyMissionResets)
    {
        Refusal.Unless(dailyMissionDay >= 0);
        Refusal.Unless(dailyMissionDeletes.Concat(dailyMissionResets).All(id => Records.Find<MissionForm>(id) is not { IsDaily: false }));
        Player.User.DailyMissionChangedAt = dailyMissionChangedAt;
        Player.User.DailyMissionDay = dailyMissionDay;
        Player.Missions.RemoveAll(mission => dailyMissionDeletes.Contains(mission.MissionId));
        AddNext(dailyMissionAdds);
        var resets = dailyMissionResets.Where(id => Records.Find<MissionForm>(id) is not { OnlyOnce: true }).ToHashSet();
        foreach (var mission in Player.Missions.Where(mission => resets.Contains(mission.MissionId)))
            mission.ReceivedAt = 0;
        foreach (var day in Player.DailyAchievements.Keys.Where(day => day != dailyMissionDay % DaysInCycle).ToList())
            Player.DailyAchievements.Remove(day);
    }

    [Path("/normal_achievements/find")]
    public object FindAchievements() =>
        new { achievements = Player.Achievements.Select(counted => new { missionGroup = counted.Key, value = counted.Value }) };

    [Path("/normal_achievements/add")]
    public void Achieve(int missionGroup, int value) => Count(Player.Achievements, missionGroup, value);

    [Path("/daily_achievements/find")]
    public object FindDailyAchievements() => new
    {
        achievements =
            from day in Player.DailyAchievements
            from counted in day.Value
            select new { missionGroup = counted.Key, day = day.Key, value = counted.Value },
    };

    [Path("/daily_achievements/add")]
    public void AchieveToday(int missionGroup, int day, int value)
    {
        Refusal.Unless(day is >= 0 and < DaysInCycle);
        if (!Player.DailyAchievements.TryGetValue(day, out var counted))
            Player.DailyAchievements[day] = counted = [];
        Count(counted, missionGroup, value);
    }

    private static void Count(Dictionary<int, int> counted, int group, int value) =>
        counted[group] = Player.Raised(counted.GetValueOrDefault(group), value, int.MaxValue);
}
