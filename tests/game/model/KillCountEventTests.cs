using Orvane.KillCountEvents;
using Orvane.Nets;

namespace Orvane.Tests;

/// <summary>The event runs on days 1 to 10 and 16 to 25 of each month.</summary>
public sealed class KillCountEventTests : IDisposable
{
    private readonly TestGame _game = TestGame.Empty(date: new DateTime(2026, 4, 1, 9, 0, 0), player: "two-worlds");

    [Fact]
    public void The_current_event_follows_the_calendar()
    {
        Assert.NotNull(KillCountEvent.Current);
        _game.SkipTo(new DateTime(2026, 4, 16));
        Assert.Null(KillCountEvent.Current);
        _game.Step();
        Assert.NotNull(KillCountEvent.Current);
    }

    [Fact]
    public void Reported_kills_are_counted_and_pay_their_rewards()
    {
        var kills = new Dictionary<int, int> { [1] = 60, [4] = 40 };
        var rewards = Send(new UpdateRequest { DestroyedEnemyCount = kills, killCountEventForm = KillCountEvent.Current! }).Rewards;
        Assert.Equal(
            [(30, ResourceType.NormalCoin, 1000), (100, ResourceType.ApHealItem, 1), (100, ResourceType.SpecialQuestItem, 1)],
            rewards.Select(reward => (reward.count, reward.type, reward.rewardValue)));
        Assert.Empty(Send(new UpdateRequest { killCountEventForm = KillCountEvent.Current! }).Rewards);

        // The neighbours have added 40 in each of the nine hours.
        var progress = Send(new FindRequest()).killCountEvent!;
        Assert.Equal((100, 460, true), (progress.KillCount, progress.AllKillCount, progress.IsEnable));
    }

    [Fact]
    public void The_event_can_be_shared_again_after_midnight()
    {
        var progress = Send(new FindRequest()).killCountEvent!;
        Assert.True(progress.Tweetable);
        Net.Instance.AddRequest(new TweetRequest(progress));
        progress = Send(new FindRequest()).killCountEvent!;
        Assert.False(progress.Tweetable);
        _game.SkipTo(new DateTime(2026, 4, 2, 0, 0, 5));
        Assert.True(progress.Tweetable);
    }

    [Fact]
    public void Finding_no_running_event_is_not_an_error()
    {
        _game.SkipTo(new DateTime(2026, 4, 12));
        Assert.Null(Send(new FindRequest()).killCountEvent);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Rewards_are_grouped_by_threshold_and_the_guide_line_is_the_next_above_the_count()
    {
        var form = KillCountEvent.Current!;
        Assert.Equal(
            [(30, 1), (100, 2), (250, 1), (500, 2), (800, 1), (1200, 1)],
            form.FindReward(KillCountType.Personal).Select(goal => (goal.Key, goal.Value.Count)));
        Assert.Equal(800, new KillCountEvent { Form = form, KillCount = 250 }.FindRezo()!.killCount);
        Assert.Null(new KillCountEvent { Form = form, KillCount = int.MaxValue }.FindRezo());
    }

    public void Dispose() => _game.Dispose();

    private T Send<T>(Request<T> request)
        where T : Response, new()
    {
        var isDone = false;
        Net.Instance.AddRequest(request).Next(() => isDone = true);
        Net.Instance.Request(Net.RequestingLevel.Must);
        _game.RunUntil(() => isDone);
        return request.Response;
    }
}
