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
        Player.Missions.Find(mission => mission.MissionId == missionId)!.ReceivedAt = receivedAt;
    }

    [Path("/missions/add_next")]
    public void AddNext(int[] nextMissions)
    {
        foreach (var id in nextMissions)
        {
            if (!Player.Missions.Exists(mission => mission.MissionId == id))
                Player.Missions.Add(new Mission { MissionId = id, CreatedAt = Time });
        }
    }

    /// <summary>Starts a new mission day: removes, adds and resets the listed missions, and drops the counts of other days.</summary>
    [Path("/users/increment_daily_mission")]
    public void StartDay(
        long dailyMissionChangedAt, int dailyMissionDay, int[] dailyMissionAdds, int[] dailyMissionDeletes, int[] dailyMissionResets)
    {
        Player.User.DailyMissionChangedAt = dailyMissionChangedAt;
        Player.User.DailyMissionDay = dailyMissionDay;
        Player.Missions.RemoveAll(mission => dailyMissionDeletes.Contains(mission.MissionId));
        AddNext(dailyMissionAdds);
        foreach (var mission in Player.Missions.Where(mission => dailyMissionResets.Contains(mission.MissionId)))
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
        if (!Player.DailyAchievements.TryGetValue(day, out var counted))
            Player.DailyAchievements[day] = counted = [];
        Count(counted, missionGroup, value);
    }

    private static void Count(Dictionary<int, int> counted, int group, int value) =>
        counted[group] = counted.GetValueOrDefault(group) + value;
}
