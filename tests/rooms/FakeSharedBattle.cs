using System.Numerics;
using Orvane.Battles;

namespace Orvane.Tests;

/// <summary>A minimal battle without a screen: holds enemies and handles the message that removes them.</summary>
internal sealed class FakeSharedBattle : IBattle
{
    private readonly UnitManager _manager = new GameObject("field").Add<UnitManager>();

    public FakeSharedBattle()
    {
        _manager.Object.Add<EffectAssetManager>();
        _manager.Object.Add<GameObjectPool>();
        IBattle.Enter(this);
        NetplayMessageManager.Instance.SetReceivedEvent(0, _manager.Object, values => Remove((int)values[0]!, (bool)values[1]!));
    }

    /// <summary>How many times an enemy dropped money.</summary>
    public int Payments { get; private set; }

    public float ElapsedTime => (float)Netplay.Client.Time;
    public bool IsPlay => true;
    public bool IsPause => false;
    public bool IsScrollingToNextWave => false;
    public bool UnitPlayGladMotion => false;
    public bool IsLastWave => true;
    public float GetEnemyAppearingPositionY => 5.6f;
    public BattleParameter Parameter { get; } = new();
    public IBattleProgress? Progress => null;
    public Vector2 CenterPosition => default;
    public GameObject Field => _manager.Object;
    public IReadOnlyList<Party?> Parties => [];
    public int EnemyCount => _manager.EnemyCount;
    public int PartyJuniorCount => 0;
    public IPartyUnit? DefenseLine => null;
    public int HazardWallCount => 0;

    public int GetEnemyBossCount(BossRank rank) => _manager.GetEnemyBossCount(rank);
    public IReadOnlyList<IPartyUnit> FindPartiesByDistance(Vector3 position, float distance, bool ignoreZ) => [];
    public bool IsLastEnemy(EnemyUnit enemy) => false;
    public void IncreaseMoney(int money, Vector3 position) => Payments++;
    public void CreateEnemy(EnemySpecForm form, int level, int lane) { }
    public void CreateEnemy(EnemySpecForm form, int level, Vector2 position) { }
    public void CreateParty(PartyForm form, int evolvedCount, int level, Vector2 position) { }
    public void ShakeCamera() { }
    public void PlayHitStop() { }
    public void IncreaseUnitTurnCount(Party party, bool useSkill) { }
    public void IncreaseStrikeAttackHit(int count) { }
    public void OnPressPause() { }

    private void Remove(int viewId, bool isContinue)
    {
        if (Netplay.Objects.Find(viewId)?.Object.Get<EnemyUnit>() is not { } enemy)
            return;
        _manager.RemoveEnemy(enemy, isContinue);
        enemy.DestroyAction(isContinue, isLastEnemy: false, isLastWave: true);
    }
}
