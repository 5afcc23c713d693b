using System.Numerics;

namespace Orvane.Battles;

public partial class EnemyUnit
{
    /// <summary>The speed at which an enemy enters the field, in units per second.</summary>
    public const float AppearingVelocity = 8;

    private const double SeekInterval = 1;

    /// <summary>Extra entry distance per unit of height above 1.</summary>
    private const float Headroom = 1.1f;

    /// <summary>True during the appear motion, which would hide any action.</summary>
    private bool _isArriving;

    /// <summary>The cat that a seeking enemy walks to.</summary>
    private PartyUnit? _seekTargetUnit;

    private static bool IsFrozenByFever => Consts.FreezeEnemiesInFever && FeverManager.IsInFever;

    /// <summary>Moves the enemy during the next physics step. A child keeps its offset from its parent instead.</summary>
    public void MovePosition(float x, float y)
    {
        if (StateManager.IsFreezing)
            return;
        var place = new Vector2(x, y);
        if (_parentEnemy.IsAlive())
            place = new Vector2(_parentEnemy.Position.X, _parentEnemy.Position.Y) + Form!.childPosition;
        Body.MoveTo(place);
    }

    /// <summary>Enables or disables the enemy's colliders.</summary>
    public void SetEnabled(bool enabled)
    {
        _flipperCollider.IsTrigger = !enabled;
        Collider.SetEnabled(enabled);
    }

    protected override void OnStep()
    {
        if (!IBattle.HasInstance)
        {
            Object.Destroy();
            return;
        }
        if (_destroying || IBattle.Instance.IsPause)
            Velocity = Vector2.Zero;
        else if (StateManager.IsAppearing)
            Appear();
        else if (Life < 1)
            Die();
        else
            UpdateCombat();
    }

    private void Appear()
    {
        if (IsFrozenByFever)
            return;
        var place = Body.Position;
        MovePosition(place.X, place.Y - AppearingVelocity * (float)Time.StepLength);
        // Tall enemies enter further so that they are fully visible.
        var height = Object.Get<BoxCollider>()?.Size.Y ?? 0;
        if (place.Y < IBattle.Instance.GetEnemyAppearingPositionY - Math.Max(0, height - 1) * Headroom)
            StateManager.SetAppearing(false);
    }

    private void UpdateCombat()
    {
        UpdateStatusEffectInCombat();
        TryKnockback();
        if (_knockbackTime.IsActive)
            return;
        Velocity = Vector2.Zero;
        if (!IsFrozenByFever && !StateManager.IsFreezing && !TryEscape() && (_isArriving || !_actions.Step()))
            Walk();
    }

    private void Walk()
    {
        var step = Status.combatVelocity * (float)Time.StepLength;
        if (step <= 0)
        {
            Controller.PlayIdleMotion();
            return;
        }
        Controller.PlayWalkMotion();
        var place = Body.Position;
        if (_seekTargetUnit is not { IsDestroyed: false, State: UnitStateType.Combat } target || !CanChase(target))
        {
            MovePosition(place.X, place.Y - step);
            return;
        }
        var direction = target.Body.Position - place + randomPosition;
        if (direction == Vector2.Zero)
            return;
        place += Vector2.Normalize(direction) * step;
        MovePosition(place.X, place.Y);
        LookAt(target.Controller.PivotPosition);
    }

    /// <summary>Some enemies chase only cats, others only the ship.</summary>
    private bool CanChase(PartyUnit target) =>
        !(Status.HasBitOptions(UnitStatus.BitOptions.Chicken) && target.IsBoss)
        && !(Status.HasBitOptions(UnitStatus.BitOptions.BossKiller) && !target.IsBoss);

    private IEnumerator<Wait> SeekTarget()
    {
        yield return Wait.Frame;
        while (true)
        {
            yield return new WaitForBattleTime((float)SeekInterval);
            _seekTargetUnit = UnitManager.Instance?.FindNearestParty(Object.Position);
        }
    }
}
