using Orvane.Calendar;

namespace Orvane.Server;

/// <summary>
/// Limited missions. Each window of an offer is a mission of its own, so that progress restarts with every window: its id is the day on
/// which the window begins × 100 + the offer's id.
/// </summary>
internal sealed class LimitedMissionEndpoints : Endpoints
{
    private const int IdsPerDay = 100;
    private const int SecondsPerDay = 24 * 60 * 60;

    /// <summary>Days after a window's start for which the client can report progress. Longer than any window.</summary>
    private const int ReportableDays = 90;

    /// <summary>
    /// The progress of how many older missions is stored. They look old as soon as the date is wrong, so they are not deleted by their age.
    /// </summary>
    private const int MaxOld = 300;

    private static readonly Recurrence OneDay = Recurrence.Parse("first 1d");

    [Path("/limited_missions/find")]
    public object Find()
    {
        foreach (var id in Player.LimitedMissions.Keys.Where(IsOld).Order().SkipLast(MaxOld).ToList())
            Player.LimitedMissions.Remove(id);
        return new
        {
            limitedMissions = Records.All<LimitedMission>()
                .SelectMany(offer => PeriodsOf(ScheduleOf(offer)).Where(period => period.EndedAt >= Time)
                    .Select(period => Describe(offer, period))),
        };
    }

    /// <summary>Also accepts a count after the window's end, because the client pools its requests.</summary>
    [Path("/limited_missions/add_achieved_count")]
    public void Achieve(int limitedMissionId, int value)
    {
        // The client may have learnt of the window before the clock was put right. A refusal would undo the win in the same batch.
        if (Records.Find<LimitedMission>(limitedMissionId % IdsPerDay) is not { } offer || !HasWindow(offer, limitedMissionId))
            return;
        var progress = ProgressOf(IdOf(offer, limitedMissionId));
        progress.AchievedCount = Player.Raised(progress.AchievedCount, value, int.MaxValue);
    }

    [Path("/limited_missions/receive")]
    public void Receive(int limitedMissionId)
    {
        var offer = Records.Get<LimitedMission>(limitedMissionId % IdsPerDay);
        var period = new[] { Now - Grace, Now + Grace }.Select(at => PeriodOf(offer.When, at))
            .FirstOrDefault(period => IdOf(offer, period) == limitedMissionId && period.IsOpen);
        if (!period.IsOpen)
            throw new Refusal("このミッションは終わりました");
        var progress = ProgressOf(limitedMissionId);
        Refusal.Unless(progress.ReceivedAt == 0 && CountOf(offer, period) >= offer.TargetValue);
        progress.ReceivedAt = Time;
        GiveMissionReward(offer.Title, offer.RewardType, offer.RewardId, offer.RewardCount);
    }

    /// <summary>
    /// During the tutorial a new player's window begins anew each day, so that of the day before must be over. Older clients keep missions
    /// until their end.
    /// </summary>
    private Recurrence ScheduleOf(LimitedMission offer) => IsInLesson && offer.When.IsPerAccount ? OneDay : offer.When;

    private int IdOf(LimitedMission offer, Period period) => IdOf(offer, (int)(period.BeganAt / SecondsPerDay) * IdsPerDay + offer.Id);

    /// <summary>
    /// The id under which a window's progress is stored. After a change of the time zone, it can be that of the day before or after. A new
    /// player's only window moves with the end of the tutorial and with a wrong date, so there it can be that of any day.
    /// </summary>
    private int IdOf(LimitedMission offer, int id)
    {
        var others = offer.When.IsPerAccount
            ? Player.LimitedMissions.Keys.Where(other => other % IdsPerDay == offer.Id)
            : [id - IdsPerDay, id + IdsPerDay];
        return others.Prepend(id).FirstOrDefault(Player.LimitedMissions.ContainsKey, id);
    }

    /// <summary>A completion mission counts the completed missions of its group, which share its window.</summary>
    private int CountOf(LimitedMission offer, Period period) => offer.IsCompletion
        ? Records.All<LimitedMission>().Count(other =>
            other.GroupId == offer.GroupId && !other.IsCompletion && CountOf(other, period) >= other.TargetValue)
        : Player.LimitedMissions.GetValueOrDefault(IdOf(offer, period))?.AchievedCount ?? 0;

    private object Describe(LimitedMission offer, Period period)
    {
        var id = IdOf(offer, period);
        var progress = Player.LimitedMissions.GetValueOrDefault(id) ?? new LimitedProgress();
        var month = TimeZoneInfo.ConvertTime(DateTimeOffset.FromUnixTimeSeconds(period.BeganAt), Batch.Options.Clock.LocalTimeZone).Month;
        return new
        {
            limitedMissionId = id,
            offer.GroupId,
            groupTitle = offer.GroupTitle.Replace("{month}", $"{month}", StringComparison.Ordinal),
            offer.BannerId,
            orderNum = offer.Id,
            offer.Title,
            offer.Description,
            offer.Star,
            offer.TargetValue,
            offer.OptionValue,
            offer.MissionCategory,
            offer.GroupType,
            offer.RewardType,
            offer.RewardId,
            offer.RewardCount,
            period.BeganAt,
            period.EndedAt,
            updatedAt = period.BeganAt,
            progress.AchievedCount,
            progress.ReceivedAt,
        };
    }

    private LimitedProgress ProgressOf(int id) =>
        Player.LimitedMissions.TryGetValue(id, out var progress) ? progress : Player.LimitedMissions[id] = new LimitedProgress();

    private bool IsOld(int id) => id / IdsPerDay < Time / SecondsPerDay - ReportableDays;

    /// <summary>Whether the id is that of a window which the client can know.</summary>
    private bool HasWindow(LimitedMission offer, int id)
    {
        if (offer.When.IsPerAccount || Player.LimitedMissions.ContainsKey(id))
            return true;
        var day = id / IdsPerDay;
        if (IsOld(id) || day > Time / SecondsPerDay && PeriodsOf(offer.When).All(period => period.BeganAt / SecondsPerDay != day))
            return false;
        // In the time zone where the client learnt of the window, it may have begun a day earlier or later.
        var start = DateTimeOffset.FromUnixTimeSeconds((long)day * SecondsPerDay);
        return new[] { start.AddDays(-1), start.AddDays(2) }
            .Any(at => Math.Abs(PeriodOf(offer.When, at).BeganAt / SecondsPerDay - day) <= 1);
    }
}
