using Orvane.Assets;

namespace Orvane;

/// <summary>Which count a threshold applies to.</summary>
public enum KillCountType
{
    All = 0,
    Personal = 1,
}

/// <summary>A reward for reaching a number of defeated enemies.</summary>
public sealed class KillCountEventReward
{
    public int count;
    public KillCountType countType;
    public ResourceType type;
    [ResourceId(nameof(type), nameof(rewardValue))]
    public int rewardId;
    public int rewardValue;

    /// <summary>Whether the event screen conceals the threshold and the reward.</summary>
    public bool hide;

    public Content GetContent() => ContentManager.GetContent(type, rewardId, rewardValue);
}
