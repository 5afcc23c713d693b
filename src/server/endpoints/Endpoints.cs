using Orvane.Calendar;

namespace Orvane.Server;

/// <summary>
/// Base class for a group of endpoints. Each public method with a <see cref="PathAttribute"/> is an endpoint: its parameters are
/// bound by name (partyId from "party_id") and its return value is the response. Throw a <see cref="Refusal"/> to roll back the
/// whole batch.
/// </summary>
internal abstract class Endpoints
{
    /// <summary>How far a request may miss the period in which the player confirmed it, through retries or the client's clock.</summary>
    protected static readonly TimeSpan Grace = TimeSpan.FromMinutes(10);

    public required Batch Batch { protected get; init; }

    /// <summary>The player who sent the batch.</summary>
    protected Player Player => Batch.Player;

    protected Store Store => Batch.Store;
    protected Records Records => Batch.Options.Records;
    protected QuestTree Quests => new(Records, Player);
    protected Random Random => Batch.Random;

    protected DateTimeOffset Now => Batch.Now;
    protected long Time => Batch.Now.ToUnixTimeSeconds();

    protected bool IsToday(long time) => Batch.IsToday(time);

    /// <summary>Whether the player has yet to finish the tutorial.</summary>
    protected bool IsInLesson => Player.User.GameStatus == GameStatus.Tutorial;

    /// <summary>The day from which "first" rules count: that on which the tutorial was finished.</summary>
    private DateTimeOffset FirstDay => IsInLesson
        ? Now
        : DateTimeOffset.FromUnixTimeSeconds(Player.LessonEndedAt == 0 ? Player.User.CreatedAt : Player.LessonEndedAt);

    /// <summary>The window of a calendar rule that is running now for this player, or else the next one.</summary>
    protected Period PeriodOf(Recurrence when) => PeriodOf(when, Now);

    protected Period PeriodOf(Recurrence when, DateTimeOffset at) => Period.Of(when, at, FirstDay, Batch.Options.Clock.LocalTimeZone);

    /// <summary>The running window and the next one, which may begin while the client is running.</summary>
    protected IEnumerable<Period> PeriodsOf(Recurrence when)
    {
        var current = PeriodOf(when);
        var next = current.IsOpen ? PeriodOf(when, DateTimeOffset.FromUnixTimeSeconds(current.EndedAt + 1)) : current;
        return new[] { current, next }.DistinctBy(period => period.BeganAt);
    }

    /// <summary>Whether a window of the rule overlaps the time between two moments.</summary>
    protected bool IsOpenBetween(Recurrence when, DateTimeOffset from, DateTimeOffset to) =>
        PeriodOf(when, from).BeganAt <= to.ToUnixTimeSeconds();

    /// <summary>Whether the rule's window is running in some time zone.</summary>
    protected bool IsOpenSomewhere(Recurrence when) => IsOpenBetween(when, Now - Period.ZoneSpread, Now + Period.ZoneSpread);

    /// <summary>
    /// Whether a client can have seen a campaign of this kind running between the given time and now, even if the clock was set back since.
    /// </summary>
    protected bool HasCampaignRun(TimeCampaign.Kind kind, DateTimeOffset since)
    {
        var (from, to) = since < Now ? (since, Now) : (Now, since);
        return Records.All<TimeCampaign>()
            .Any(campaign => campaign.TypeId == kind && IsOpenBetween(campaign.When, from - Grace, to + Grace));
    }

    /// <summary>
    /// Adds a cat. A copy beyond the last grade-up becomes a limit-over item, or coins if the cat is common or no more of these items fit.
    /// </summary>
    protected Unit GiveCat(int id)
    {
        if (Player.Parties.Find(unit => unit.PartyId == id) is { HasParty: true, GradeUpCount: Unit.MaxGradeUps } owned
            && Records.SpecOf(owned) is { } spec)
        {
            var item = spec.Rarity - Rarity.Normal;
            if (spec.Rarity == Rarity.Normal || Player.HasFull(ItemType.LimitOver, item))
                Player.AddNormalCoin(Records.PriceOf(spec, table => table.SellNormalCoins));
            else
                Player.AddUnclaimedPresent(ResourceType.LimitOver, item, 1, "限界まで育ったネコのかわりです", Now);
        }
        return Player.AddUnit(id, Now);
    }

    protected void GiveMissionReward(string mission, ResourceType type, int id, int amount) =>
        Player.AddUnclaimedPresent(type, id, amount, $"ミッション「{mission}」の達成報酬です", Now);
}

/// <summary>The path that a method handles, without the ".mpac" extension.</summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class PathAttribute(string path) : Attribute
{
    public string Path => path;

    /// <summary>Marks a debug endpoint, which is available only in developer mode.</summary>
    public bool IsForDevelopers { get; init; }
}
