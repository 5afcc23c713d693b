namespace Orvane;

/// <summary>What all kinds of missions have in common.</summary>
public interface IMission
{
    string DisplayName { get; }
    MissionCategory MissionCategory { get; }
    ResourceType RewardResource { get; }
    int RewardId { get; }
    int RewardCount { get; }
}
