namespace Orvane.Battles;

/// <summary>How far a battle has come: what is kept of it so that it can be taken up again.</summary>
public interface IBattleProgress
{
    /// <summary>Whether this player leads the battle.</summary>
    bool IsMasterClient { get; }
    bool IsGameOver { get; }
    int Money { get; }

    /// <summary>From 0 to 1.</summary>
    float BombChargeRate { get; }
    float CurrentWaveStartedTime { get; }

    /// <summary>Seconds for which waves could not begin.</summary>
    float LockedDurationSum { get; }

    /// <summary>How often the cat of a slot was launched; 0 for an empty one.</summary>
    int GetSpawnedCount(int slot);

    /// <summary>How many launches of the slot its skills have used.</summary>
    int GetUsedSkillTurn(int slot);

    /// <summary>All cats in the field, and the ship.</summary>
    IReadOnlyList<PartyUnit> FindParties();
}
