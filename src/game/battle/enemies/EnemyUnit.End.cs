using System.Numerics;
using static Orvane.Battles.FlipbookUnitController;

namespace Orvane.Battles;

// A defeated enemy is shown falling asleep, then disappears.
public partial class EnemyUnit
{
    private static readonly Vector3 SleepEffectOffset = new(0.25f, 0.35f, 0);

    /// <summary>
    /// Removes the enemy on this client. Runs once, whether triggered by its life running out or by another player's message.
    /// </summary>
    /// <param name="isRemove">True when the enemy is removed for a continue: it does not count as defeated and gives no reward.</param>
    /// <param name="isLastEnemy">True when defeating it wins the battle.</param>
    public virtual void DestroyAction(bool isRemove, bool isLastEnemy, bool isLastWave)
    {
        if (_destroying)
            return;
        _destroying = true;
        SetEnabled(false);
        Controller.EnableOptionalCollisions(false);
        Controller.HideLifeGauge();
        _barrier?.Destroy();
        if (!isRemove)
            Reward(isLastWave);
        RootObject.GetInstance<Battle>()?.IncreaseDestroyBonusForBomb(this);
        if (Controller is FlipbookUnitController view)
            PlayRemoval(view, isRemove, isLastEnemy);
        else
            Object.Destroy();
    }

    private void Reward(bool isLastWave)
    {
        // A child shares its parent's instance id; recording it would stop the parent from respawning.
        if (!IsChild && InstanceID >= 0)
            BattleData.Instance.DeadFixedEnemyInstances.Add(InstanceID);
        if (Status.money > 0)
            IBattle.Instance.IncreaseMoney(Status.money, Object.Position);
        if (IsBoss && !isLastWave)
            MusicHelper.PlayBattleBGM(IBattle.Instance.Parameter.questParameter!);
    }

    private void PlayRemoval(FlipbookUnitController view, bool isRemove, bool isLastEnemy)
    {
        const DestroyActionType atOnce = DestroyActionType.HideGauge;
        if (isRemove)
        {
            view.DestroyAction(new(Disappear, atOnce));
        }
        else if (view.HasMotion("cleared"))
        {
            // Fade the enemy out if the motion leaves it visible.
            view.PlayClearedMotion(() => view.DestroyAction(new(Disappear, view.IsGone ? atOnce : atOnce | DestroyActionType.Opacity)));
            if (Asset.Load<Template>("effects/asleep") is { } sleep)
                sleep.Instantiate(Object).Position = Controller.PivotPosition + SleepEffectOffset;
        }
        else
        {
            view.DestroyAction(new(Disappear, isLastEnemy ? atOnce | DestroyActionType.Opacity | DestroyActionType.Vibration : atOnce));
        }
    }

    private void Disappear()
    {
        if (IsMine)
            EffectAssetManager.Instance?.CreateEnemyDeadEffect(Object.Position);
        Object.Destroy();
    }
}
