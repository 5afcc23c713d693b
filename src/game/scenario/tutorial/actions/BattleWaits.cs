using System.Numerics;
using Orvane.Battles;

namespace Orvane.ScenarioActions;

/// <summary>An action that needs a running battle.</summary>
public abstract class BattleAction : ScenarioActionForm
{
    protected static Battle Battle => Battle.Instance;
    protected static UnitManager Units => Battle.UnitManager;

    /// <summary>Ends one frame after the condition first holds.</summary>
    protected IEnumerator<Wait> UntilAfter(Func<bool> isDone)
    {
        yield return Wait.For(Until(isDone));
        yield return Wait.Frame;
    }
}

public sealed class WaitingDestroyEnemies : BattleAction
{
    public override IEnumerator<Wait> ExecuteRoutine() => Until(() => Units.EnemyCount < 1 || Battle.IsGameOver);
}

/// <summary>Waits until only the ship is left.</summary>
public sealed class WaitingDestroyUnits : BattleAction
{
    public override IEnumerator<Wait> ExecuteRoutine() => Until(() => Units.PartyUnitCount < 2 || Battle.IsGameOver);
}

public sealed class WaitingUnit : BattleAction
{
    private readonly CharacterType _characterType;
    private readonly int _unitId;

    public override IEnumerator<Wait> ExecuteRoutine() => UntilAfter(() => TutorialHelper.FindUnit(_characterType, _unitId) is not null);
}

/// <summary>Waits until one of the player's units is near an enemy.</summary>
public sealed class ClosingWithEnemy : BattleAction
{
    private readonly int _instanceId;
    private readonly float _distance;

    public override IEnumerator<Wait> ExecuteRoutine() => UntilAfter(() =>
        Units.FindEnemy(_instanceId) is { } enemy
        && Units.FindPartiesByDistance(enemy.Object.Position, _distance, ignoreZ: false).Count > 0);
}

/// <summary>Waits until an enemy is within a circle on the field.</summary>
public sealed class EnemyPosition : BattleAction
{
    private readonly int _instanceId;
    private readonly float _x;
    private readonly float _y;
    private readonly float _radius;

    public override IEnumerator<Wait> ExecuteRoutine() => UntilAfter(() =>
        Units.FindEnemiesByDistance(new Vector3(_x, _y, 0), _radius, ignoreZ: true).Exists(enemy => enemy.InstanceID == _instanceId));
}

/// <summary>Waits until the next wave's banner has closed, but only the first time in a play.</summary>
public sealed class WaitingWave : BattleAction
{
    public override IEnumerator<Wait> ExecuteRoutine()
    {
        var waited = ScenarioState.Current.WaitedWaveIndexs;
        Battle.WaveManager.SetFinishedHandler(() => waited.Add(id));
        return Until(() => waited.Contains(id));
    }
}

public sealed class WaitingDefenceUnitAttacked : BattleAction
{
    public override IEnumerator<Wait> ExecuteRoutine()
    {
        var isHit = false;
        Action onDamage = () => isHit = true;
        DefenseLineUnit.onDamage.Add(onDamage);
        try
        {
            yield return Wait.For(Until(() => isHit));
        }
        finally
        {
            DefenseLineUnit.onDamage.Remove(onDamage);
        }
    }
}

public sealed class WaitingFinishedStrike : BattleAction
{
    public override IEnumerator<Wait> ExecuteRoutine()
    {
        // A cat launched in this frame joins the striking units in the next.
        yield return Wait.Frame;
        var hasLanded = Units.StrikingPartyCount < 1;
        Action<Unit> onLanded = _ => hasLanded = true;
        Battle.OnFinishedStrike.Add(onLanded);
        yield return Wait.For(Until(() => hasLanded || IsTimeout));
        Battle.OnFinishedStrike.Remove(onLanded);
    }
}

/// <summary>Waits until the slot's skill is switched on or off. The interface must be on.</summary>
public sealed class WaitingTapDuverePanelForSkill : BattleAction
{
    private readonly int _slotId;

    public override IEnumerator<Wait> ExecuteRoutine()
    {
        var isSwitched = false;
        Action<int> onSwitched = slot => isSwitched |= slot == _slotId;
        var slot = Battle.DuverePanel.Units[_slotId];
        var paw = Marker.Create("TutorialTap", Overlay.Instance!.PositionOver(slot.Object));
        BattleEnergy.onSkillSwitched.Add(onSwitched);
        TutorialHelper.SetEnableUIButtons(false);
        slot.SetRaycast(true);
        try
        {
            yield return Wait.Until(() => isSwitched);
            TutorialHelper.SetEnableUIButtons(true);
            Battle.Energy.RefreshDuverePanel();
        }
        finally
        {
            BattleEnergy.onSkillSwitched.Remove(onSwitched);
            Marker.Remove(paw);
        }
    }
}

/// <summary>Waits for a launch, also while the clock is paused. A paw shows how to pull, and the buttons take no touches.</summary>
public class WaitingStrike : BattleAction
{
    private const float StrikeDistance = 100;

    private static readonly Vector3 HandPosition = new(0, -4, 0);

    public override IEnumerator<Wait> ExecuteRoutine()
    {
        var (battle, input, isLaunched) = (Battle, Game.Current.Input, false);
        Action<Unit> onStrike = _ => isLaunched = true;
        var hand = Marker.Create("TutorialHand", HandPosition);
        var animator = hand.InChildren<Animator>()!;
        battle.OnStrike.Add(onStrike);
        battle.EnableArrowForcibly = true;
        TutorialHelper.SetEnableUIButtons(false);
        for (var touchPosition = input.Position; !isLaunched;)
        {
            if (input.WentDown)
                touchPosition = input.Position;
            animator.Play(input.IsHeld && Vector2.Distance(touchPosition, input.Position) > StrikeDistance ? "ready" : "action");
            hand.ActiveSelf &= !battle.CutinIsPlaying;
            yield return Wait.Frame;
        }
        Marker.Remove(hand);
        battle.OnStrike.Remove(onStrike);
        battle.EnableArrowForcibly = false;
        TutorialHelper.SetEnableUIButtons(true);
    }
}

/// <summary>The launch that a following <see cref="JudgeMagic"/> judges.</summary>
public sealed class WaitingMagic : WaitingStrike
{
    public override IEnumerator<Wait> ExecuteRoutine()
    {
        JudgeMagic.Listen();
        return base.ExecuteRoutine();
    }
}
