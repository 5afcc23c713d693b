using Orvane.Collections;
using Orvane.Nets;

namespace Orvane.Belongings;

/// <summary>The limited missions that the server has announced. The queries return new lists of missions whose window is open.</summary>
public sealed class LimitedMissionBelongings : BaseBelongings<LimitedMission>
{
    [NotSaved]
    private ListDictionary<MissionGroup, LimitedMission>? _missionGroupCache;

    [NotSaved]
    private ListDictionary<int, LimitedMission>? _groupIdCache;

    /// <summary>All missions by counter, earliest start first.</summary>
    public ListDictionary<MissionGroup, LimitedMission> MissionGroupCache => _missionGroupCache ??= GroupBy(mission => mission.GroupType);

    /// <summary>All missions by group id, earliest start first.</summary>
    public ListDictionary<int, LimitedMission> GroupIdCache => _groupIdCache ??= GroupBy(mission => mission.GroupId);

    public void Add(LimitedMission mission) => Add(mission.Id, mission);

    /// <summary>Replaces the missions by those in the server's list, but keeps the instances. Skips a malformed entry.</summary>
    public void Set(IEnumerable<Dictionary<string, object?>> missions)
    {
        var former = Hash;
        Clear();
        foreach (var data in missions)
        {
            try
            {
                var mission = former.GetValueOrDefault(data.Int("limited_mission_id")) ?? new LimitedMission();
                mission.Parse(data);
                Add(mission);
            }
            catch (Exception error) when (error is FormatException or OverflowException or ArgumentOutOfRangeException)
            {
                Game.Current.Log.Warning($"Skipped a limited mission: {error.Message}");
            }
        }
        Initialize();
    }

    public bool HasValid() => _values.Exists(mission => mission.IsValid);

    public bool HasNew() => _values.Exists(mission => mission is { IsValid: true, IsNew: true, IsCompleted: false });

    /// <summary>The number of rewards that can be received.</summary>
    public int ReceiptWaitCount() =>
        _values.Count(mission => mission is { IsValid: true, IsCompleted: true, RewardHasBeenReceived: false });

    public List<LimitedMission> GetValidBelongings() => _values.FindAll(mission => mission.IsValid);

    public List<LimitedMission> FindAll(MissionGroup group) =>
        MissionGroupCache.TryGetValue(group, out var missions) ? missions.FindAll(mission => mission.IsValid) : [];

    /// <summary>The uncompleted missions of a counter.</summary>
    public List<LimitedMission> FindAchivableAll(MissionGroup group) => FindAll(group).FindAll(mission => !mission.IsCompleted);

    /// <summary>The number of completed missions in a group, apart from its completion missions.</summary>
    public int GetCompletedCount(int groupId) => GroupIdCache.TryGetValue(groupId, out var missions)
        ? missions.Count(mission => mission.GroupType != MissionGroup.LimitedCompletion && mission.IsValid && mission.IsCompleted)
        : 0;

    /// <summary>Adds the records of the rewards to the next asset request.</summary>
    public void AddAssetToRequest()
    {
        foreach (var mission in _values)
            ContentManager.AddAssetToRequest(mission.RewardResource, mission.RewardId, Asset.DependencyMode.None);
    }

    public void ClearCache() => (_missionGroupCache, _groupIdCache) = (null, null);

    public override void Initialize()
    {
        base.Initialize();
        ClearCache();
    }

    private ListDictionary<TKey, LimitedMission> GroupBy<TKey>(Func<LimitedMission, TKey> keyOf)
        where TKey : notnull
    {
        var groups = new ListDictionary<TKey, LimitedMission>();
        foreach (var mission in _values.OrderBy(mission => mission.BeganTime))
            groups.Add(keyOf(mission), mission);
        return groups;
    }
}
