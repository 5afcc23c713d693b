/*
 * Acts as the current battle for enemies that need one, without the real battle's screen. The
 * constructor builds the field object with its managers, enters itself through IBattle.Enter and
 * subscribes to DestroyUnit, so a current game and its NetplayMessageManager must exist first.
 * Incoming removals then go through Remove, and dropped money is only counted.
 */
using System.Numerics;
using Orvane.Battles;

namespace Orvane.Tests;

/// <summary>A minimal battle without a screen: holds enemies and handles the message that removes them.</summary>
internal sealed class FakeSharedBattle : BattleStub
{
    private readonly UnitManager _manager = new GameObject("field").Add<UnitManager>();

    public FakeSharedBattle()
    {
        _manager.Object.Add<EffectAssetManager>();
        _manager.Object.Add<GameObjectPool>();
        IBattle.Enter(this);
        // The field object owns the handler, which ties the subscription to the field's life.
        NetplayMessageManager.Instance.SetReceivedEvent(
            MessageKey.DestroyUnit, _manager.Object, values => Remove((int)values[0]!, (bool)values[1]!));
    }

    /// <summary>How many times an enemy dropped money.</summary>
    public int Payments { get; private set; }

    public override float ElapsedTime => (float)Netplay.Client.Time;
    public override bool IsLastWave => true;
    public override float GetEnemyAppearingPositionY => 5.6f;
    public override GameObject Field => _manager.Object;
    public override int EnemyCount => _manager.EnemyCount;

    public override int GetEnemyBossCount(BossRank rank) => _manager.GetEnemyBossCount(rank);
    public override void IncreaseMoney(int money, Vector3 position) => Payments++;

    private void Remove(int viewId, bool isContinue)
    {
        // An id that is unknown or does not belong to an enemy is ignored, so a repeated removal
        // does nothing once the object is gone.
        if (Netplay.Objects.Find(viewId)?.Object.Get<EnemyUnit>() is not { } enemy)
            return;
        _manager.RemoveEnemy(enemy, isContinue);
        enemy.DestroyAction(isContinue, isLastEnemy: false, isLastWave: true);
    }
}
