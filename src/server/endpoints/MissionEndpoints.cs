namespace Orvane.Server;

internal sealed class MissionEndpoints : Endpoints
{
    private const int DaysInCycle = 30;

    // The counters that the client keeps. Some belong to no mission yet.
    private const int LastCounter = 54;
    private const int FirstDailyCounter = 1000;
    private const int LastDailyCounter = 1035;

    /// <summary>The client starts a day 24 hours after the last one by its calendar, which may skip an hour.</summary>
    private static readonly TimeSpan ShortestDay = TimeSpan.FromHours(22);

    [Path("/missions/find")]
    public object Find() => new { missions = Player.Missions };

    [Path("/missions/receive")]
    public void Receive(int missionId)
    {
        var form = Records.Get<MissionForm>(missionId);
        Refusal.Unless(!form.IsDaily || form.Day == Player.User.DailyMissionDay % DaysInCycle);
        AddNext([missionId]);
        var mission = Player.Missions.Find(mission => mission.MissionId == missionId)!;
        Refusal.Unless(IsPayable(mission));
        mission.ReceivedAt = Time;
        // The client reports the successors only once, with a later batch, which is lost if the game exits first.
        if (!form.IsDaily)
            AddNext(form.Successors ?? []);
        GiveMissionReward(form.Name, form.RewardType, form.RewardId, form.RewardCount);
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
    /// <remarks>
    /// A day that begins too early is skipped, and the client synchronises. The receipt of a reward stays until its cycle is over.
    /// </remarks>
    [Path("/users/increment_daily_mission")]
    public void StartDay(
        long dailyMissionChangedAt, int dailyMissionDay, int[] dailyMissionAdds, int[] dailyMissionDeletes, int[] dailyMissionResets)
    {
        Refusal.Unless(dailyMissionDay >= 0);
        Refusal.Unless(dailyMissionDeletes.Concat(dailyMissionResets).All(id => Records.Find<MissionForm>(id) is not { IsDaily: false }));
        if (dailyMissionChangedAt < Player.User.DailyMissionChangedAt + ShortestDay.TotalSeconds
            || dailyMissionChangedAt > (Now + Grace).ToUnixTimeSeconds())
        {
            Player.IsOutOfStep = true;
            return;
        }
        Player.User.DailyMissionChangedAt = dailyMissionChangedAt;
        Player.User.DailyMissionDay = dailyMissionDay;
        Player.Missions.RemoveAll(mission => dailyMissionDeletes.Contains(mission.MissionId) && IsPayable(mission));
        AddNext(dailyMissionAdds);
        var resets = dailyMissionResets.Where(id => Records.Find<MissionForm>(id) is not { OnlyOnce: true }).ToHashSet();
        foreach (var mission in Player.Missions.Where(mission => resets.Contains(mission.MissionId) && IsPayable(mission)))
            mission.ReceivedAt = 0;
        foreach (var day in Player.DailyAchievements.Keys.Where(day => day != dailyMissionDay % DaysInCycle).ToList())
            Player.DailyAchievements.Remove(day);
    }

    [Path("/normal_achievements/find")]
    public object FindAchievements() =>
        new { achievements = Player.Achievements.Select(counted => new { missionGroup = counted.Key, value = counted.Value }) };

    [Path("/normal_achievements/add")]
    public void Achieve(int missionGroup, int value)
    {
        Refusal.Unless(missionGroup is >= 0 and <= LastCounter);
        Count(Player.Achievements, missionGroup, value);
    }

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
        Refusal.Unless(day is >= 0 and < DaysInCycle && missionGroup is >= FirstDailyCounter and <= LastDailyCounter);
        if (!Player.DailyAchievements.TryGetValue(day, out var counted))
            Player.DailyAchievements[day] = counted = [];
        Count(counted, missionGroup, value);
    }

    /// <summary>A mission pays once. A daily one pays again when its day of the cycle comes round.</summary>
    private bool IsPayable(Mission mission) => mission.ReceivedAt == 0
        || Records.Find<MissionForm>(mission.MissionId) is { IsDaily: true }
        && mission.ReceivedAt <= (Now.AddDays(1 - DaysInCycle) + Grace).ToUnixTimeSeconds();

    private static void Count(Dictionary<int, int> counted, int group, int value) =>
        counted[group] = Player.Raised(counted.GetValueOrDefault(group), value, int.MaxValue);
}
