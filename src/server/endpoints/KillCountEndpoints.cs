namespace Orvane.Server;

/// <summary>Events that count defeated enemies, per player and for all players together.</summary>
internal sealed class KillCountEndpoints : Endpoints
{
    private const string Reason = "討伐数イベントの報酬";
    private const int MaxKillsPerBattle = 10_000;

    // Simulated kills by the neighbours.
    private const int NeighbourKillsPerHour = 40;

    [Path("/kill_count_events/find")]
    public object Find()
    {
        if (Records.All<KillCountEventForm>().FirstOrDefault(IsRunning) is not { } running)
            return Array.Empty<object>();
        var own = CountsOf(running.Id);
        return new
        {
            killCountEventId = running.Id,
            killCount = own.Count,
            tweetedAt = own.TweetedAt,
            allKillCount = CountAllKills(running),
        };
    }

    [Path("/kill_count_events/update")]
    public object Update(Dictionary<int, int> enemyCount, int killCountEventId)
    {
        var running = FindRunning(killCountEventId);
        var own = CountsOf(killCountEventId);
        var before = own.Count;
        Refusal.Unless(enemyCount.Values.All(count => count >= 0) && enemyCount.Values.Sum(count => (long)count) <= MaxKillsPerBattle);
        own.Count += enemyCount.Values.Sum();
        var total = CountAllKills(running) + own.Count - before;

        var reached = running.Rewards.Where(reward => reward.CountType == KillCountType.Personal
            ? reward.Count > before && reward.Count <= own.Count
            : reward.Count > own.Everybody && reward.Count <= total).ToList();
        own.Everybody = total;
        foreach (var reward in reached)
            Player.AddPresent(reward.Type, reward.RewardId, reward.RewardValue, Reason, Now);
        return new
        {
            rewards = reached.Select(reward =>
                new { count = reward.Count, rewardTypeId = reward.Type, rewardId = reward.RewardId, rewardValue = reward.RewardValue }),
        };
    }

    /// <summary>Sharing the event restores all action points, once a day.</summary>
    [Path("/kill_count_events/tweet")]
    public void Tweet(int killCountEventId)
    {
        FindRunning(killCountEventId);
        var own = CountsOf(killCountEventId);
        if (IsToday(own.TweetedAt))
            throw new Refusal(Refusal.NotAllowed);
        own.TweetedAt = Time;
        Player.User.RaiseStamina(Player.User.MaxStamina, Time);
    }

    private KillCountEventForm FindRunning(int id) =>
        Records.Find<KillCountEventForm>(id) is { } found && IsRunning(found) ? found : throw new Refusal("イベントは終わりました");

    private bool IsRunning(KillCountEventForm form) => form.StartDate < Now.DateTime && Now.DateTime < form.EndDate;

    private Kills CountsOf(int id)
    {
        if (!Player.KillCounts.TryGetValue(id, out var counts))
            Player.KillCounts[id] = counts = new Kills();
        return counts;
    }

    private int CountAllKills(KillCountEventForm form) =>
        Store.CountKills(form.Id) + (int)((Now.DateTime - form.StartDate).TotalHours * NeighbourKillsPerHour);
}
