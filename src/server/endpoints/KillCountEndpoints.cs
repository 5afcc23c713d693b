namespace Orvane.Server;

/// <summary>Events that count defeated enemies, per player and for all players together. Each window starts from zero.</summary>
internal sealed class KillCountEndpoints : Endpoints
{
    private const string Reason = "「みんなでポムランズ」の報酬です";
    private const int MaxKillsPerBattle = 10_000;

    // Simulated kills by the neighbours.
    private const int NeighbourKillsPerHour = 40;

    [Path("/kill_count_events/find")]
    public object Find()
    {
        if (Records.All<KillCountEventForm>().FirstOrDefault(IsRunning) is not { } running)
            return Array.Empty<object>();
        var own = CountsOf(running);
        return new
        {
            killCountEventId = running.Id,
            killCount = own.Count,
            tweetedAt = own.TweetedAt,
            tweetableAt = IsToday(own.TweetedAt) ? Batch.Midnight : 0,
            allKillCount = CountAllKills(running),
        };
    }

    /// <summary>A report that arrives after the event is ignored: refusing it would roll back the battle result in its batch.</summary>
    [Path("/kill_count_events/update")]
    public object Update(Dictionary<int, int> enemyCount, int killCountEventId)
    {
        Refusal.Unless(enemyCount.Values.All(count => count >= 0) && enemyCount.Values.Sum(count => (long)count) <= MaxKillsPerBattle);
        var reached = FindRunning(killCountEventId) is { } running ? AddKills(running, enemyCount.Values.Sum()) : [];
        return new
        {
            rewards = reached.Select(reward => new { reward.Count, rewardTypeId = reward.Type, reward.RewardId, reward.RewardValue }),
        };
    }

    /// <summary>Sharing the event restores all action points, once a day.</summary>
    [Path("/kill_count_events/tweet")]
    public void Tweet(int killCountEventId)
    {
        var own = CountsOf(FindRunning(killCountEventId) ?? throw new Refusal("イベントは終わりました"));
        if (IsToday(own.TweetedAt))
            throw new Refusal(Refusal.NotAllowed);
        own.TweetedAt = Time;
        Player.User.RaiseStamina(Player.User.MaxStamina, Time);
    }

    /// <summary>
    /// Adds the kills and gives the rewards whose thresholds were passed since the player's last report. Returns those that the player
    /// has earned alone.
    /// </summary>
    private List<KillCountEventForm.Reward> AddKills(KillCountEventForm running, int kills)
    {
        var own = CountsOf(running);
        var (personal, total) = (own.Count + kills, Math.Max(own.Everybody, CountAllKills(running)) + kills);
        var reached = running.Rewards.Where(reward => reward.CountType == KillCountType.Personal
            ? reward.Count > own.Count && reward.Count <= personal
            : reward.Count > own.Everybody && reward.Count <= total).ToList();
        (own.Count, own.Everybody) = (personal, total);
        foreach (var reward in reached)
            Player.AddPresent(reward.Type, reward.RewardId, reward.RewardValue, Reason, Now);
        return reached.FindAll(reward => reward.CountType == KillCountType.Personal);
    }

    private KillCountEventForm? FindRunning(int id) => Records.Find<KillCountEventForm>(id) is { } form && IsRunning(form) ? form : null;

    private bool IsRunning(KillCountEventForm form) => PeriodOf(form.When).IsOpen;

    private Kills CountsOf(KillCountEventForm running) =>
        Player.ProgressIn(PeriodOf(running.When).BeganAt, running.Id, Player.KillCounts);

    private int CountAllKills(KillCountEventForm running)
    {
        var beganAt = PeriodOf(running.When).BeganAt;
        return Store.CountKills(running.Id, beganAt) + (int)(TimeSpan.FromSeconds(Time - beganAt).TotalHours * NeighbourKillsPerHour);
    }
}
