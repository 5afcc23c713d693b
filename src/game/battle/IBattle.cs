using System.Numerics;

namespace Orvane.Battles;

/// <summary>
/// The running battle as seen by definitions (effects, actions, shots). The battle screen registers and unregisters itself here.
/// </summary>
public interface IBattle
{
    private static readonly Local<IBattle> Running = new(() => throw new InvalidOperationException("There is no battle."));

    static IBattle Instance => Running.Value;
    static bool HasInstance => Running.Existing is not null;

    /// <summary>Seconds on the battle clock, which excludes pauses.</summary>
    float ElapsedTime { get; }

    /// <summary>False before the start and after the end.</summary>
    bool IsPlay { get; }

    /// <summary>True while the battle clock is paused.</summary>
    bool IsPause { get; }

    /// <summary>True while the background scrolls to the next wave.</summary>
    bool IsScrollingToNextWave { get; }

    /// <summary>True once the battle is won and the cats play their victory motion.</summary>
    bool UnitPlayGladMotion { get; }

    bool IsLastWave { get; }

    /// <summary>The height below which an entering enemy counts as inside the field.</summary>
    float GetEnemyAppearingPositionY { get; }

    BattleParameter Parameter { get; }

    /// <summary>Null for a battle that cannot be resumed.</summary>
    IBattleProgress? Progress { get; }

    Vector2 CenterPosition { get; }

    /// <summary>The parent object of shots and effects.</summary>
    GameObject Field { get; }

    /// <summary>The launchable cats, indexed by slot.</summary>
    IReadOnlyList<Party?> Parties { get; }

    int EnemyCount { get; }
    int PartyJuniorCount { get; }
    IPartyUnit? DefenseLine { get; }
    int HazardWallCount { get; }

    static void Enter(IBattle battle) => Running.Value = battle;

    static void Leave(IBattle battle)
    {
        if (Running.Existing == battle)
            Running.Clear();
    }

    int GetEnemyBossCount(BossRank rank);

    /// <summary>All cats and the ship within the distance of the position.</summary>
    IReadOnlyList<IPartyUnit> FindPartiesByDistance(Vector3 position, float distance, bool ignoreZ);

    void CreateEnemy(EnemySpecForm form, int level, int lane);
    void CreateEnemy(EnemySpecForm form, int level, Vector2 position);

    /// <summary>Summons a cat that does not come from a deck slot.</summary>
    void CreateParty(PartyForm form, int evolvedCount, int level, Vector2 position);
    void ShakeCamera();

    /// <summary>Freezes time briefly on every client.</summary>
    void PlayHitStop();

    /// <summary>Gives money to every player in the room.</summary>
    /// <param name="position">Where the coins spawn.</param>
    void IncreaseMoney(int money, Vector3 position);

    /// <summary>Whether defeating this enemy ends the battle. Always false on guests.</summary>
    bool IsLastEnemy(EnemyUnit enemy);

    /// <summary>Counts a launch of a deck cat.</summary>
    void IncreaseUnitTurnCount(Party party, bool useSkill);

    /// <summary>Adds the hits of a flying cat to the combo.</summary>
    void IncreaseStrikeAttackHit(int count);
    void OnPressPause();
}
