using System.Numerics;
using static Orvane.Battles.FlipbookUnitController;

namespace Orvane.Battles;

// Nobody is hurt: who is beaten yawns, falls asleep and goes home.
public partial class EnemyUnit
{
    private static readonly Vector3 Forehead = new(0.25f, 0.35f, 0);

    /// <summary>
    /// Ends the enemy in this player's game, once: whoever is first, the enemy that has no life left or the word of another player.
    /// </summary>
    /// <param name="isRemove">It makes room for another try: nobody has beaten it, and nobody earns anything.</param>
    /// <param name="isLastEnemy">The battle is won by it.</param>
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
        if (Controller is FlipbookUnitController view)
            Leave(view, isRemove, isLastEnemy);
        else
            Object.Destroy();
    }

    private void Reward(bool isLastWave)
    {
        // Who came with another enemy does not speak for it: it would never come back.
        if (!IsChild && InstanceID >= 0)
            BattleData.Instance.DeadFixedEnemyInstances.Add(InstanceID);
        if (Status.money > 0)
            IBattle.Instance.IncreaseMoney(Status.money, Object.Position);
        if (IsBoss && !isLastWave)
            MusicHelper.PlayBattleBGM(IBattle.Instance.Parameter.questParameter!);
    }

    private void Leave(FlipbookUnitController view, bool isRemove, bool isLastEnemy)
    {
        const DestroyActionType atOnce = DestroyActionType.HideGauge;
        if (isRemove)
        {
            view.DestroyAction(new(Disappear, atOnce));
        }
        else if (view.HasMotion("cleared"))
        {
            // Who still lies there afterwards fades away.
            view.PlayClearedMotion(() => view.DestroyAction(new(Disappear, view.IsGone ? atOnce : atOnce | DestroyActionType.Opacity)));
            if (Asset.Load<Template>("effects/asleep") is { } sleep)
                sleep.Make(Object).Position = Controller.PivotPosition + Forehead;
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
