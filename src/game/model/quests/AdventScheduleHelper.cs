namespace Orvane.Commons;

/// <summary>Looks up the advent quests that are currently open.</summary>
public static class AdventScheduleHelper
{
    private static readonly Local<OpenWindowCache<int, AdventSchedule>> Cache = new(() => new(schedule => schedule.QuestId));

    private static IReadOnlyDictionary<int, AdventSchedule> Open => Cache.Value.Get(GameData.Instance.adventSchedules);

    public static bool isEnabled(int questId) => Open.ContainsKey(questId);

    /// <summary>The quest's open schedule, or null.</summary>
    public static AdventSchedule? Find(int questId) => Open.GetValueOrDefault(questId);

    public static AdventSchedule[] CurrentAll() => [.. Open.Values];

    public static void Clear() => Cache.Clear();
}
