/*
 * Implements `IBattle` with fixed answers and empty commands, so that code which needs a battle
 * can run without one. A derived class must supply `Field` and `GetEnemyBossCount`, and may
 * override the virtual members. Tests set the writable properties directly.
 */
using System.Numerics;
using Orvane.Battles;
using Orvane.Engine;

namespace Orvane.Testing;

/// <summary>An empty, running battle that ignores all commands. Fake battles override what their tests need.</summary>
public abstract class BattleStub : IBattle
{
    public abstract GameObject Field { get; }

    public virtual float ElapsedTime { get; set; }
    public virtual int EnemyCount { get; set; }
    public BattleParameter Parameter { get; set; } = new();
    public List<Party?> Parties { get; set; } = [];
    /// <summary>
    /// Exposes the same list read-only, so parties that a test adds are visible through the
    /// interface at once.
    /// </summary>
    IReadOnlyList<Party?> IBattle.Parties => Parties;

    public bool IsPlay => true;
    public bool IsPause => false;
    public bool IsScrollingToNextWave => false;
    public bool UnitPlayGladMotion => false;
    public virtual bool IsLastWave => false;
    public virtual float GetEnemyAppearingPositionY => 0;
    public IBattleProgress? Progress => null;
    public Vector2 CenterPosition => default;
    public virtual int PartyJuniorCount => 0;
    public virtual IPartyUnit? DefenseLine => null;
    public int HazardWallCount => 0;

    public abstract int GetEnemyBossCount(BossRank rank);
    /// <summary>
    /// Returns an empty list even when `Parties` is filled. A test that needs targets must override
    /// it.
    /// </summary>
    public virtual IReadOnlyList<IPartyUnit> FindPartiesByDistance(Vector3 position, float distance, bool ignoreZ) => [];
    public bool IsLastEnemy(EnemyUnit enemy) => false;
    public virtual void IncreaseMoney(int money, Vector3 position) { }
    /// <summary>
    /// Creating an enemy does not raise `EnemyCount`. A fake that needs the two to agree has to do
    /// it itself.
    /// </summary>
    public virtual void CreateEnemy(EnemySpecForm form, int level, int lane) { }
    public virtual void CreateEnemy(EnemySpecForm form, int level, Vector2 position) { }
    public virtual void CreateParty(PartyForm form, int evolvedCount, int level, Vector2 position) { }
    public virtual void ShakeCamera() { }
    public virtual void PlayHitStop() { }
    public virtual void IncreaseUnitTurnCount(Party party, bool useSkill) { }
    public virtual void IncreaseStrikeAttackHit(int count) { }
    public void OnPressPause() { }
}
