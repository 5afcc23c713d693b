using Orvane.Collections;
using Orvane.Nets;
using Orvane.Users;

namespace Orvane.Belongings;

/// <summary>The player's normal and daily missions. The queries skip a mission whose record no longer exists.</summary>
public sealed class MissionBelongings : FormBelongings<MissionForm, Mission>
{
    [NotSaved]
    private ListDictionary<MissionGroup, Mission>? _dailyMissionGroupCache;

    public IEnumerable<Mission> Existing => Belongings.Where(mission => mission.Form is not null);

    /// <summary>The daily missions of all days, by counter.</summary>
    public ListDictionary<MissionGroup, Mission> DailyMissionGroupCache
    {
        get
        {
            if (_dailyMissionGroupCache is not null)
                return _dailyMissionGroupCache;
            _dailyMissionGroupCache = [];
            foreach (var mission in FindAll(MissionType.Daily))
                _dailyMissionGroupCache.Add(mission.GroupType, mission);
            return _dailyMissionGroupCache;
        }
    }

    /// <summary>Adds a mission unless it is already owned.</summary>
    public new void Add(Mission mission)
    {
        if (!Contains(mission.Id))
            base.Add(mission);
    }

    /// <inheritdoc cref="Add(Mission)"/>
    public void Add(MissionForm form, bool isForceNew) => Add(new Mission(form.id, isForceNew));

    /// <summary>
    /// Adds or updates the missions in the server's list. It keeps all others, but not their receipts: those rewards were never paid.
    /// </summary>
    public void Set(IEnumerable<Dictionary<string, object?>> missions)
    {
        Initialize();
        foreach (var mission in Belongings)
            mission.ReceivedTime = default;
        foreach (var data in missions)
            Add(data.Int("mission_id")).Parse(data);
    }

    /// <summary>Whether a daily mission of any day reads this counter.</summary>
    public bool Contains(MissionGroup group) => DailyMissionGroupCache.ContainsKey(group);

    /// <summary>The first uncompleted mission of a counter, which may be a daily mission of another day.</summary>
    public Mission? Find(MissionGroup group) => Uncompleted(group).FirstOrDefault();

    /// <summary>The first uncompleted mission that a counter advances today.</summary>
    public Mission? FindCurrent(MissionGroup group) => Uncompleted(group).FirstOrDefault(mission => mission.IsCurrent);

    public List<Mission> FindAll(MissionType type) => [.. Existing.Where(mission => mission.Type == type)];

    public bool HasNew() => Existing.Any(mission => mission.IsNew);

    public bool HasNew(MissionType type) => Existing.Any(mission => mission.Type == type && mission is { IsNew: true, IsCompleted: false });

    /// <summary>The number of rewards that can be received.</summary>
    public int ReceiptWaitCount() => Existing.Count(IsWaiting);

    /// <summary>The number of daily rewards that can be received or, for any other type, of normal ones.</summary>
    public int ReceiptWaitCount(MissionType type) => FindAll(type == MissionType.Daily ? type : MissionType.Normal).Count(IsWaiting);

    /// <summary>Unlocks the successors of the ending day's missions and removes those of its missions that were not completed.</summary>
    public void ReplaceDailyMissions(int previousDailyDay, IncrementDailyMissionRequest request)
    {
        var ending = Existing.Where(mission => mission.IsDailyOf(previousDailyDay)).ToList();
        foreach (var gained in ending.SelectMany(mission => mission.GainNext()))
            request.AddMissionAddingId(gained.id);
        foreach (var mission in ending.Where(mission => !mission.IsCompleted))
        {
            Remove(mission);
            request.AddMissionDeletingId(mission.Id);
        }
    }

    /// <summary>Resets the new day's missions and drops the counters of all other days.</summary>
    public void ClearDailyMissions(int dailyDay, IncrementDailyMissionRequest request)
    {
        foreach (var mission in Existing.Where(mission => mission.IsDailyOf(dailyDay)))
        {
            mission.Reset();
            request.AddMissionResettingId(mission.Id);
        }
        GameData.Instance.Achievement.ClearDailyAchievements([dailyDay % Consts.DailyMissionsDuration]);
    }

    /// <summary>Adds the records of the rewards to the next asset request.</summary>
    public void AddAssetToRequest()
    {
        foreach (var mission in Existing)
            ContentManager.AddAssetToRequest(mission.RewardResource, mission.RewardId, Asset.DependencyMode.None);
    }

    public void ClearCache() => _dailyMissionGroupCache = null;

    public override void Initialize()
    {
        base.Initialize();
        ClearCache();
    }

    private static bool IsWaiting(Mission mission) => mission is { IsCurrent: true, IsCompleted: true, RewardHasBeenReceived: false };

    private IEnumerable<Mission> Uncompleted(MissionGroup group) =>
        Existing.Where(mission => mission.GroupType == group && !mission.IsCompleted);
}
