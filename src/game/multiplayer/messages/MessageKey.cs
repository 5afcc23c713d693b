namespace Orvane;

/// <summary>
/// The keyed messages between the players of a room, with the values that each carries. <see cref="MessageRule"/> lists their types
/// and who may send them. The numbers are sent to other players, so never change or reuse one.
/// </summary>
public enum MessageKey
{
    /// <summary>The unit's view id, and whether it is removed for a continue.</summary>
    DestroyUnit = 0,

    /// <summary>The effect's asset name and world position.</summary>
    CreateEffect = 1,

    /// <summary>To the master: the sender's id.</summary>
    PressBomb = 2,

    /// <summary>The battle time of the shot.</summary>
    FireBomb = 3,

    /// <summary>The strength.</summary>
    ShakeCamera = 4,

    Fever = 5,
    HitStop = 6,

    /// <summary>The shot's id.</summary>
    DestroyShot = 7,

    /// <summary>The slot.</summary>
    SkillCutIn = 8,

    /// <summary>The amount, and where its coins spawn.</summary>
    IncreaseMoney = 9,

    /// <summary>The current combo count.</summary>
    BombHitBonus = 10,

    /// <summary>The number of new hits.</summary>
    IncreaseCombo = 11,

    /// <summary>The room time at which the battle time was 0, and the wave index.</summary>
    StartClock = 12,

    /// <summary>The wave index, the wave count, and whether the background scrolls.</summary>
    ShowWave = 13,

    /// <summary>The boss's instance id.</summary>
    ShowBoss = 14,

    /// <summary>Whether the battle was won, and whether it was quit by force.</summary>
    FinishBattle = 15,

    /// <summary>The players' ids in the order of the developer lobby's frames.</summary>
    LobbyOrder = 16,

    /// <summary>The room time at which the pause began.</summary>
    PauseClock = 17,

    /// <summary>The total length of the pauses, and the value that marks the clock as running.</summary>
    ResumeClock = 18,

    ShowPausePopup = 19,
    ClosePausePopup = 20,
    Continue = 21,
    Retire = 22,

    /// <summary>The sender's id. The new state is in the player's properties.</summary>
    ReadyChanged = 23,

    /// <summary>The sender's id. The new cats are in the player's properties.</summary>
    PartiesChanged = 24,

    /// <summary>The ship's id.</summary>
    ShipChanged = 25,

    /// <summary>The sender's id and the stamp's id.</summary>
    Stamp = 26,

    /// <summary>Where the treasure box appears, or null.</summary>
    TreasureBoxPosition = 27,

    Kick = 28,
    ShowMultiResult = 29,

    /// <summary>The battle time at which the charge began.</summary>
    BombChargeStart = 30,

    /// <summary>The share of the charge that the bomb starts with.</summary>
    BombInitialRate = 31,

    HealItem = 32,

    /// <summary>The position of the effect.</summary>
    SpeedUpItem = 33,

    QuickChargeItem = 34,

    /// <summary>The position of the effect.</summary>
    SkillMaxItem = 35,

    /// <summary>The slot.</summary>
    ChargeSkill = 36,

    /// <summary>To the master: the password that the sender has entered.</summary>
    PasswordAttempt = 37,
}
