using System.Numerics;
using Orvane.Assets;
using Orvane.Battles;

namespace Orvane.ActionPatterns;

/// <summary>
/// What an enemy does at each action of a motion. As the follower of another pattern it is done at once, without the motion.
/// </summary>
public abstract class MotionAction : ActionPatternForm
{
    public sealed override bool Execute(ActionPattern pattern, bool isWaitingMotion)
    {
        if (Prepare(pattern) is not { } act)
            return false;
        pattern.IsExecuting = true;
        if (isWaitingMotion)
        {
            pattern.EnemyUnit.Controller.PlaySpecialMotion(pattern.MotionName, _ => act(), () => pattern.IsExecuting = false);
        }
        else
        {
            act();
            pattern.IsExecuting = false;
        }
        return true;
    }

    /// <summary>Looks for targets; none when there is nothing to do.</summary>
    protected abstract Action? Prepare(ActionPattern pattern);
}

/// <summary>Heals friends.</summary>
public sealed class Heal : MotionAction
{
    private readonly GameObjectContainer _healEffectPrefab = new();

    protected override Action? Prepare(ActionPattern pattern)
    {
        var targets = FindTargets(pattern);
        return targets.Count == 0 ? null : () =>
        {
            foreach (var target in targets)
            {
                if (target.IsAlive())
                    HealUtil.Heal(pattern.EnemyUnit, target, pattern.Value, _healEffectPrefab);
            }
        };
    }
}

/// <summary>Calls other enemies, unless the field is full.</summary>
public sealed class Invocation : MotionAction
{
    private readonly EnemySpecContainers _enemies = new();

    /// <summary>One for each enemy; a missing one means the caller's own level.</summary>
    private readonly int[] _levels = [];

    /// <summary>One for each enemy; a missing one means any lane, one below 0 a place beside the caller.</summary>
    private readonly int[] _lanes = [];

    /// <summary>The places beside the caller.</summary>
    private readonly Vector2[] _positions = [];

    protected override Action? Prepare(ActionPattern pattern) =>
        IBattle.Instance.EnemyCount > Consts.MaxEnemySpawnCount ? null : () => Call(pattern.EnemyUnit);

    private void Call(IEnemyUnit caller)
    {
        for (var i = 0; i < _enemies.Count; i++)
        {
            if (_enemies.Forms[i] is not { } enemy)
                continue;
            var level = i < _levels.Length ? _levels[i] : caller.Enemy.Level;
            var lane = i < _lanes.Length ? _lanes[i] : Game.Current.Random.Next(Consts.EnemyLaneCount);
            if (lane >= 0)
            {
                IBattle.Instance.CreateEnemy(enemy, level, lane);
                continue;
            }
            var pivot = caller.Controller.PivotPosition;
            var beside = i < _positions.Length ? _positions[i] : Vector2.Zero;
            IBattle.Instance.CreateEnemy(enemy, level, new Vector2(pivot.X, pivot.Y) + beside);
        }
    }
}

/// <summary>Just moves.</summary>
public sealed class Motion : ActionPatternForm
{
    private readonly string _motion = "";

    public override bool Execute(ActionPattern pattern, bool isWaitingMotion)
    {
        pattern.IsExecuting = true;
        pattern.EnemyUnit.Controller.PlaySpecialMotion(_motion, onAction: null, () => pattern.IsExecuting = false);
        return true;
    }
}

/// <summary>Hits one after the other among those that it can reach, whoever it is.</summary>
public sealed class RandomAttack : MotionAction
{
    // One of the effects is drawn for each row of hits, with what stands at its place in the other lists.
    private readonly GameObjectContainers _hitEffectPrefabs = new();
    private readonly float[] _hitEffectIntervals = [];
    private readonly ElementType[] _elementTypes = [];
    private readonly bool[] _validElementTypes = [];

    /// <summary>Whether everybody is hit once at most.</summary>
    private readonly bool _onlyOnceAttacking;

    private readonly float _hitInterval = 0.2f;

    public override IReadOnlyList<IUnit> FindTargets(ActionPattern pattern) => FindAllTargets(pattern);

    protected override Action? Prepare(ActionPattern pattern)
    {
        var targets = FindTargets(pattern);
        return targets.Count == 0 ? null : () => pattern.EnemyUnit.Start(Hit(pattern, [.. targets]));
    }

    private IEnumerator<Wait> Hit(ActionPattern pattern, List<IUnit> targets)
    {
        var random = Game.Current.Random;
        var enemy = pattern.EnemyUnit;
        var kind = random.Next(_hitEffectPrefabs.Count);
        var effect = kind < _hitEffectPrefabs.Count ? _hitEffectPrefabs.GetContainer<GameObjectContainer>(kind) : null;
        var element = _validElementTypes.ElementAtOrDefault(kind) && kind < _elementTypes.Length ? _elementTypes[kind] : enemy.Status.elementType;

        for (var hit = 0; hit < TargetCount && targets.Count > 0; hit++)
        {
            var target = targets[random.Next(targets.Count)];
            if (target is IPartyUnit party && party.IsAlive() && party.Object.IsActive)
                party.DamageByShot(enemy, pattern.Value, effect, _hitEffectIntervals.ElementAtOrDefault(kind), element, Property);
            if (_onlyOnceAttacking)
                targets.Remove(target);
            if (_hitInterval > 0)
                yield return Wait.Seconds(_hitInterval);
        }
    }
}

/// <summary>Fires.</summary>
public sealed class ShotLauncher : ActionPatternForm
{
    private readonly ShotLauncherContainers _launchers = new();

    public override bool Execute(ActionPattern pattern, bool isWaitingMotion)
    {
        pattern.IsExecuting = true;
        if (isWaitingMotion)
        {
            pattern.EnemyUnit.LaunchShots(_launchers.Forms, pattern, Property, finished: () => pattern.IsExecuting = false);
        }
        else
        {
            pattern.EnemyUnit.LaunchShotsNoMotion(_launchers.Forms, pattern, Property);
            pattern.IsExecuting = false;
        }
        return true;
    }
}

/// <summary>Puts effects on somebody, but never on the ship.</summary>
public sealed class StatusEffectAttacher : MotionAction
{
    private readonly StatusEffectContainers _effects = new();

    /// <summary>Seconds after which it happens, once, whatever the motion does; below 0 it happens at the motion's actions.</summary>
    private readonly float _interval = -1;

    protected override Action? Prepare(ActionPattern pattern)
    {
        IUnit[] targets = [.. FindTargets(pattern)];
        if (targets.All(target => target.IsDefenseLine))
            return null;
        if (_interval < 0)
            return () => Attach(pattern, targets);
        // The delay runs from here on: the actions of the motion have nothing to do.
        pattern.EnemyUnit.Start(AttachLater(pattern, targets));
        return () => { };
    }

    private IEnumerator<Wait> AttachLater(ActionPattern pattern, IUnit[] targets)
    {
        yield return Wait.Seconds(_interval);
        Attach(pattern, targets);
    }

    private void Attach(ActionPattern pattern, IUnit[] targets)
    {
        foreach (var target in targets)
        {
            if (target.IsAlive() && !target.IsDefenseLine)
                target.AddStatusEffects(
                    pattern.EnemyUnit, _effects.Forms, pattern.Value, StatusEffect.UseType.Ability, StatusEffectForm.CallOnMethod.FinishedStrike);
        }
    }
}
