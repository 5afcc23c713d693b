using Orvane.Stages;

namespace Orvane.Tests;

public sealed class EventGoalTests
{
    [Theory]
    [InlineData(0, 100, false)]
    [InlineData(100, 300, false)]
    [InlineData(2000, 2500, true)]
    [InlineData(3500, 5000, false)]
    [InlineData(120_000, 122_500, true)]
    public void The_next_challenge_reward_is_the_lower_one_and_the_fixed_one_in_a_tie(int points, int next, bool repeats)
    {
        using var test = TestGame.Empty();
        var goal = ChallengeGoal.Find((ChallengeArea)Asset.Load<StageForm>(1300101)!, points)!;
        Assert.Equal((next, repeats), (goal.Point, goal.Repeating is not null));
    }

    [Theory]
    [InlineData(KillCountType.All, 0, 1000, 0)]
    [InlineData(KillCountType.All, 4500, 500, 0.75f)]
    [InlineData(KillCountType.Personal, 100, 150, 0)]
    public void A_kill_count_progresses_from_the_last_reached_threshold(KillCountType type, int count, int remaining, float progress)
    {
        using var test = TestGame.Empty();
        var goal = KillCountGoal.Find(Asset.Load<KillCountEventForm>(1)!, type, count)!;
        Assert.Equal((remaining, progress), (goal.Remaining, goal.Progress));
    }

    [Fact]
    public void A_kill_count_at_the_last_threshold_has_no_goal()
    {
        using var test = TestGame.Empty();
        Assert.Null(KillCountGoal.Find(Asset.Load<KillCountEventForm>(1)!, KillCountType.Personal, 1200));
    }
}
