using System.Numerics;

namespace Orvane.Battles;

/// <summary>What the definitions ask of the battle that is being fought. Its root puts itself here and takes itself away.</summary>
public interface IBattle
{
    private static readonly Local<IBattle> Running = new(() => throw new InvalidOperationException("There is no battle."));

    static IBattle Instance => Running.Value;
    static bool HasInstance => Running.Existing is not null;

    /// <summary>Seconds that the battle has lasted; they stand still while it is paused.</summary>
    float ElapsedTime { get; }

    /// <summary>False before the start and after the end.</summary>
    bool IsPlay { get; }

    /// <summary>The battle's clock stands still.</summary>
    bool IsPause { get; }

    /// <summary>The field moves on to the next wave.</summary>
    bool IsMovingOn { get; }

    /// <summary>The battle is won and the cats are glad.</summary>
    bool UnitPlayGladMotion { get; }

    /// <summary>No wave comes after this one.</summary>
    bool IsLastWave { get; }

    /// <summary>Below this height enemies have arrived in the field.</summary>
    float GetEnemyAppearingPositionY { get; }

    /// <summary>What the battle was started with.</summary>
    BattleParameter Parameter { get; }

    /// <summary>None for a battle that nobody takes up again.</summary>
    IBattleProgress? Progress { get; }

    /// <summary>The middle of the field.</summary>
    Vector2 CenterPosition { get; }

    /// <summary>What shots and effects of the field hang under.</summary>
    GameObject Field { get; }

    /// <summary>The cats that this player can launch, by their slots.</summary>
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

    /// <summary>Brings a cat that nobody has launched.</summary>
    void CreateParty(PartyForm form, int evolvedCount, int level, Vector2 position);
    void ShakeCamera();

    /// <summary>Time stands still for a moment, in every player's game.</summary>
    void PlayHitStop();

    /// <summary>Gives money to everybody in the room.</summary>
    /// <param name="position">Where the coins come from.</param>
    void IncreaseMoney(int money, Vector3 position);

    /// <summary>Whether the battle ends with this enemy. Only who leads it can tell.</summary>
    bool IsLastEnemy(EnemyUnit enemy);

    /// <summary>A cat of the deck was launched.</summary>
    void IncreaseUnitTurnCount(Party party, bool useSkill);

    /// <summary>A cat in flight has hit somebody so many times.</summary>
    void IncreaseStrikeAttackHit(int count);
    void OnPressPause();
}
