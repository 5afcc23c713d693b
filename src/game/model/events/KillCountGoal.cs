namespace Orvane;

/// <summary>The next threshold of a kill count.</summary>
/// <param name="Reward">The threshold's first reward.</param>
/// <param name="Remaining">The kills still needed.</param>
/// <param name="Progress">From 0 at the previous threshold to 1 at this one.</param>
public sealed record KillCountGoal(KillCountEventReward Reward, int Remaining, float Progress)
{
    /// <summary>Null if every threshold has been reached. A count equal to a threshold has reached it.</summary>
    public static KillCountGoal? Find(KillCountEventForm form, KillCountType type, int count)
    {
        var previous = 0;
        foreach (var (threshold, rewards) in form.FindReward(type))
        {
            if (threshold > count)
                return new KillCountGoal(rewards[0], threshold - count, (float)(count - previous) / (threshold - previous));
            previous = threshold;
        }
        return null;
    }
}
