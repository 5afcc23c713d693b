namespace Orvane;

/// <summary>A reward to announce to the player.</summary>
public sealed class RewardData
{
    public ResourceType type;
    public int rewardId;
    public int rewardValue;
}
