namespace Orvane;

/// <summary>What all kinds of missions have in common.</summary>
public interface IMission
{
    string DisplayName { get; }
    MissionCategory MissionCategory { get; }
    ResourceType RewardResource { get; }
    int RewardId { get; }
    int RewardCount { get; }

    /// <summary>The difficulty, from 1.</summary>
    int Star { get; }

    /// <summary>The count reached so far, which may exceed <see cref="TargetValue"/>.</summary>
    int Value { get; }
    int TargetValue { get; }

    /// <summary>From 0 to 1.</summary>
    float Progress { get; }
}
