/*
 * Exchanges kill-count event data with the server: one request fetches the player's progress, one
 * reports a battle's kills, and one reports a share. Until a reply is parsed, the fetched progress
 * is null and the reward list is empty. The update and share requests both name their event by id.
 */
using System.Globalization;
using Orvane.Nets;

namespace Orvane.KillCountEvents;

public sealed class FindRequest : Request<FindResponse>
{
    public override string Path => "/kill_count_events/find.mpac";
}

public sealed class FindResponse : Response
{
    /// <summary>Null if no event is running.</summary>
    public Orvane.KillCountEvent? killCountEvent { get; private set; }

    public override bool IsOptional => true;

    public override void Parse(Dictionary<string, object?> reply)
    {
        // Filled completely before it is assigned, so if parsing throws, the property stays null
        // instead of exposing half-read progress.
        var progress = new Orvane.KillCountEvent();
        progress.Parse(reply);
        killCountEvent = progress;
    }
}

/// <summary>Reports the enemies defeated in a won battle.</summary>
public sealed class UpdateRequest : Request<UpdateResponse>
{
    /// <summary>The number of defeated enemies by tribe.</summary>
    public IReadOnlyDictionary<int, int>? DestroyedEnemyCount { get; init; }
    public int DestroyedBossCount { get; init; }
    public required KillCountEventForm killCountEventForm { get; init; }

    public override string Path => "/kill_count_events/update.mpac";
    public override Method Method => Method.Post;

    /// <summary>
    /// Tribe ids become culture-independent string keys, so 12 kills of tribe 3 are sent as "3":
    /// 12. A null count map is sent as an empty one.
    /// </summary>
    public override Dictionary<string, object> CreateParameters() => new()
    {
        ["enemy_count"] = DestroyedEnemyCount?.ToDictionary(
            tribe => tribe.Key.ToString(CultureInfo.InvariantCulture), tribe => (object)tribe.Value) ?? [],
        ["boss_count"] = DestroyedBossCount,
        ["kill_count_event_id"] = killCountEventForm.id,
    };
}

public sealed class UpdateResponse : Response
{
    /// <summary>The rewards that the server has just put into the present box.</summary>
    public KillCountEventReward[] Rewards { get; private set; } = [];

    public override bool IsOptional => true;

    /// <summary>
    /// The count type is not read from the reply; each reward is marked Personal. The array is
    /// assigned only after all entries convert, so one that throws leaves the list unchanged.
    /// </summary>
    public override void Parse(Dictionary<string, object?> reply) => Rewards = Array.ConvertAll(
        reply.MapsIfAny("rewards"),
        data => new KillCountEventReward
        {
            count = data.Int("count"),
            countType = KillCountType.Personal,
            type = (ResourceType)data.Int("reward_type_id"),
            rewardId = data.Int("reward_id"),
            rewardValue = data.Int("reward_value"),
        });
}

/// <summary>Reports that the player has shared the event, which refills AP.</summary>
public sealed class TweetRequest(Orvane.KillCountEvent killCountEvent) : Request
{
    public override string Path => "/kill_count_events/tweet.mpac";
    public override Method Method => Method.Post;
    public override Dictionary<string, object> CreateParameters() => new() { ["kill_count_event_id"] = killCountEvent.Id };
}
