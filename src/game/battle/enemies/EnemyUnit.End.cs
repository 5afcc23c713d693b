namespace Orvane.Battles;

// Nobody is hurt: who is beaten yawns, falls asleep and goes home.
public partial class EnemyUnit
{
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
        if (Controller is not FlipbookUnitController view)
        {
            Object.Destroy();
            return;
        }

        var kind = FlipbookUnitController.DestroyActionType.HideGauge;
        if (isLastEnemy)
            kind |= FlipbookUnitController.DestroyActionType.Opacity | FlipbookUnitController.DestroyActionType.Vibration;
        if (isRemove)
            Leave();
        else
            view.PlayClearedMotion(Leave);

        void Leave() => view.DestroyAction(new(Disappear, kind));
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

    private void Disappear()
    {
        if (IsMine)
            EffectAssetManager.Instance?.CreateEnemyDeadEffect(Object.Position);
        Object.Destroy();
    }
}
