using Orvane.Belongings;
using Orvane.Nets;

namespace Orvane;

/// <summary>The player's progress in a kill-count event. It is fetched by the event screen and not saved.</summary>
public sealed class KillCountEvent : FormAccessible<KillCountEventContainer, KillCountEventForm>
{
    private static readonly Local<CachedEvent> Cache = new(FindCurrent);

    /// <summary>When the server's next day begins, if the event has been shared on its current one.</summary>
    private DateTime _tweetableAt;

    public int KillCount { get; set; }

    /// <summary>When the player last shared the event.</summary>
    public DateTime TweetedAt { get; set; }

    /// <summary>The total of all players.</summary>
    public int AllKillCount { get; set; }

    /// <summary>The running event, or null. Cached until an event starts or ends.</summary>
    public static KillCountEventForm? Current
    {
        get
        {
            if (ServerTime.Now < Cache.Value.FoundAt || ServerTime.Now > Cache.Value.WillClearTime)
                Cache.Clear();
            return Cache.Value.Form;
        }
    }

    public bool IsEnable => Form is { isEnable: true } form && form.IsValid();

    /// <summary>Whether the player can share the event, which is allowed once per calendar day, both here and on the server.</summary>
    public bool Tweetable => TweetedAt.Date < ServerTime.Now.Date && _tweetableAt <= ServerTime.Now;

    public static void Clear() => Cache.Clear();

    /// <summary>The guide's line for the player's count, or null if the count is past all lines.</summary>
    public KillCountEventDrRezo? FindRezo() => Form?.Nekos.FirstOrDefault(line => line.killCount > KillCount);

    public void Parse(Dictionary<string, object?> data)
    {
        Id = data.Int("kill_count_event_id");
        KillCount = data.Int("kill_count");
        TweetedAt = data.Time("tweeted_at");
        AllKillCount = data.Int("all_kill_count");
        _tweetableAt = data.ContainsKey("tweetable_at") ? data.Time("tweetable_at") : default;
    }

    private static CachedEvent FindCurrent()
    {
        var willClearTime = DateTime.MaxValue;
        foreach (var form in Asset.LoadAll<KillCountEventForm>().Where(form => form.IsValid()))
        {
            willClearTime = form.GetNearInDuration(willClearTime);
            if (form.isEnable)
                return new CachedEvent(form, ServerTime.Now, willClearTime);
        }
        return new CachedEvent(null, ServerTime.Now, willClearTime);
    }

    private sealed record CachedEvent(KillCountEventForm? Form, DateTime FoundAt, DateTime WillClearTime);
}
