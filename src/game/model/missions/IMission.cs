namespace Orvane;

/// <summary>What all kinds of missions have in common.</summary>
public interface IMission
{
    int Id { get; set; }
    MissionType Type { get; }
    string DisplayName { get; }
    string Description { get; }
    int OrderNumber { get; }

    /// <summary>The difficulty, from 1.</summary>
    int Star { get; }
    int TargetValue { get; }
    MissionCategory MissionCategory { get; }

    /// <summary>The counter that advances the mission.</summary>
    MissionGroup GroupType { get; }
    ResourceType RewardResource { get; }
    int RewardId { get; }
    int RewardCount { get; }
    DateTime ReceivedTime { get; set; }

    /// <summary>From 0 to 1.</summary>
    float Progress { get; }

    /// <summary>The count reached so far, which may exceed <see cref="TargetValue"/>.</summary>
    int Value { get; }
    bool IsCompleted { get; }
    bool RewardHasBeenReceived { get; }

    /// <summary>Whether the mission's record is intact or, for a limited mission, whether its window is open.</summary>
    bool IsValid { get; }
    bool IsNew { get; }

    /// <summary>Sends the reward to the present box. Does nothing unless the mission is completed and not yet received.</summary>
    /// <param name="onCancel">Called if the player cancels after an error, when the reward may be received again.</param>
    void ReceiveReward(Action? onCancel = null);

    /// <summary>Clears <see cref="IsNew"/> and returns its previous value.</summary>
    bool SetReadMark();
}
