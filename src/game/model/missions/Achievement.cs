using Orvane.Belongings;

namespace Orvane;

/// <summary>
/// The counters that measure mission progress. An increment applies locally at once and is queued for the server. The game's events
/// are mapped to counters in Achievement.Events.cs.
/// </summary>
public sealed partial class Achievement
{
    private Dictionary<MissionGroup, int> _normalAchievements = [];

    /// <summary>Keyed by the day in the daily-mission cycle.</summary>
    private Dictionary<int, Dictionary<MissionGroup, int>> _dailyAchievements = [];

    /// <summary>Only stored: limited missions keep their own progress.</summary>
    private Dictionary<MissionGroup, int> _limitedAchievements = [];

    private static MissionBelongings OwnedMissions => MissionData.Instance.Missions;
    private static LimitedMissionBelongings OwnedLimitedMissions => MissionData.Instance.LimitedMissions;

    /// <summary>During the tutorial only the catalogue is counted.</summary>
    public static bool IsReady(MissionGroup group) =>
        group == MissionGroup.Dictionary || GameData.Instance.Player.GameStatus == GameStatus.PLAY;

    /// <summary>Announces a completed mission on the next menu screen.</summary>
    public static void AddInfo(IMission mission) => MissionTickerQueue.SharedInstance.Missions.Enqueue(mission);

    public int GetValue(MissionForm form) => GetValue(form.type, form.group, form.day);

    /// <summary>A negative day means today.</summary>
    public int GetValue(MissionType type, MissionGroup group, int day) => type switch
    {
        MissionType.Normal => _normalAchievements.GetValueOrDefault(group),
        MissionType.Daily => _dailyAchievements.GetValueOrDefault(day < 0 ? DailyRollover.Today : day)?.GetValueOrDefault(group) ?? 0,
        _ => 0,
    };

    public int GetLimitedValue(MissionGroup group) => _limitedAchievements.GetValueOrDefault(group);

    public void SetNormalAchievements(IReadOnlyDictionary<MissionGroup, int> counts) =>
        _normalAchievements = counts.Where(count => Extend.GetMissionType(count.Key) == MissionType.Normal).ToDictionary();

    public void SetDailyAchievements(IReadOnlyDictionary<int, Dictionary<MissionGroup, int>> counts) =>
        _dailyAchievements = counts.ToDictionary();

    public void SetLimitedAchievements(IReadOnlyDictionary<MissionGroup, int> counts) => _limitedAchievements = counts.ToDictionary();

    public void ClearDailyAchievements(int[]? exceptingDays) =>
        _dailyAchievements = _dailyAchievements.Where(day => exceptingDays?.Contains(day.Key) == true).ToDictionary();

    /// <summary>Adds to a counter. If that completes the counter's next mission, announces it and unlocks its successors.</summary>
    /// <param name="group">The counter.</param>
    /// <param name="value">The increment.</param>
    /// <param name="forceSend">Whether to send now rather than with a later batch.</param>
    public void AddToRecord(MissionGroup group, int value, bool forceSend)
    {
        if (value == 0 || !IsReady(group))
            return;
        // The rollover comes first, so that the watched mission belongs to the day that is counted.
        if (Extend.GetMissionType(group) == MissionType.Daily)
            DailyRollover.RunIfDue();
        var watched = OwnedMissions.FindCurrent(group) ?? (IMission?)OwnedLimitedMissions.FindAchivableAll(group).FirstOrDefault();
        AddValue(group, value, forceSend);
        if (watched is not { IsCompleted: true })
            return;
        if (watched is Mission { Type: MissionType.Normal } normal)
            AddNextMission(normal);
        AddInfo(watched);
    }

    /// <summary>Advances one limited mission, even during the tutorial or outside its window.</summary>
    public void AddToRecord(LimitedMission? mission, int value, bool forceSend)
    {
        if (mission is null)
            return;
        var wasCompleted = mission.IsCompleted;
        Advance(mission, value);
        Send(forceSend);
        if (!wasCompleted && mission.IsCompleted)
            AddInfo(mission);
    }

    public void AddToRecordForceSend(MissionGroup group) => AddToRecord(group, 1, forceSend: true);

    public void AddToRecordForceSend(LimitedMission? mission) => AddToRecord(mission, 1, forceSend: true);

    /// <summary>Adds to a counter and to its limited missions, without looking for completed missions.</summary>
    public void AddValue(MissionGroup group, int value, bool forceSend)
    {
        switch (Extend.GetMissionType(group))
        {
            case MissionType.Normal:
                _normalAchievements[group] = _normalAchievements.GetValueOrDefault(group) + value;
                Net.Instance.AddRequest(new NormalAchievements.AddRequest(group, value));
                break;
            case MissionType.Daily:
                DailyRollover.RunIfDue();
                if (OwnedMissions.Contains(group))
                    AddDailyValue(group, DailyRollover.Today, value);
                break;
        }
        foreach (var mission in OwnedLimitedMissions.FindAchivableAll(group))
            Advance(mission, value);
        Send(forceSend);
    }

    /// <summary>Unlocks the successors of a completed mission, and continues through those whose target is already met.</summary>
    public void AddNextMission(Mission mission)
    {
        foreach (var form in mission.GainNext())
        {
            if (OwnedMissions.Find(form) is not { IsCompleted: true } next)
                continue;
            AddInfo(next);
            AddNextMission(next);
        }
    }

    private static void Advance(LimitedMission mission, int value)
    {
        mission.Value += value;
        Net.Instance.AddRequest(new LimitedMissions.AddAchievedCountRequest(mission, value));
    }

    private static void Send(bool forceSend) =>
        Net.Instance.Request(forceSend ? Net.RequestingLevel.Should : Net.RequestingLevel.May, LoadingType.Loading);

    private void AddDailyValue(MissionGroup group, int day, int value)
    {
        if (!_dailyAchievements.TryGetValue(day, out var counts))
            _dailyAchievements[day] = counts = [];
        counts[group] = counts.GetValueOrDefault(group) + value;
        Net.Instance.AddRequest(new DailyAchievements.AddRequest(group, day, value));
    }
}
