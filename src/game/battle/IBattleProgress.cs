namespace Orvane.Battles;

/// <summary>The state of the running battle that is saved so that it can be resumed.</summary>
public interface IBattleProgress
{
    bool IsMasterClient { get; }
    bool IsGameOver { get; }
    int Money { get; }

    /// <summary>From 0 to 1.</summary>
    float BombChargeRate { get; }
    float CurrentWaveStartedTime { get; }

    /// <summary>Total seconds for which the waves were locked.</summary>
    float LockedDurationSum { get; }

    /// <summary>Number of defeated enemies per tribe.</summary>
    IReadOnlyDictionary<int, int> DestroyedEnemyCount { get; }
    int DestroyedBossCount { get; }

    /// <summary>How often the slot's cat was launched; 0 for an empty slot.</summary>
    int GetSpawnedCount(int slot);

    /// <summary>The launch count at which the slot's skill was last used.</summary>
    int GetUsedSkillTurn(int slot);

    /// <summary>Seconds until the slot's next launch.</summary>
    float GetCoolTime(int slot);

    /// <summary>All cats in the field, and the ship.</summary>
    IReadOnlyList<PartyUnit> FindParties();
}
