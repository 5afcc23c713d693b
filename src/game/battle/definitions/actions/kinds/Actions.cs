using System.Numerics;
using Orvane.Assets;
using Orvane.Battles;

namespace Orvane.ActionPatterns;

/// <summary>
/// An action that takes effect at each action event of a motion. As a follow-up it takes effect at once, without the motion.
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

    /// <summary>Selects the targets and returns what to run at each action event, or null when there is nothing to do.</summary>
    protected abstract Action? Prepare(ActionPattern pattern);
}

/// <summary>Heals the enemy's allies.</summary>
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

/// <summary>Summons other enemies, unless the field is full.</summary>
public sealed class Invocation : MotionAction
{
    private readonly EnemySpecContainers _enemies = new();

    /// <summary>Level per summoned enemy. A missing entry means the summoner's level.</summary>
    private readonly int[] _levels = [];

    /// <summary>Lane per summoned enemy. A missing entry means a random lane, a negative one a position beside the summoner.</summary>
    private readonly int[] _lanes = [];

    /// <summary>Offsets from the summoner, used for negative lanes.</summary>
    private readonly Vector2[] _positions = [];

    protected override Action? Prepare(ActionPattern pattern) =>
        IBattle.Instance.EnemyCount > Consts.MaxEnemySpawnCount ? null : () => Summon(pattern.EnemyUnit);

    private void Summon(IEnemyUnit summoner)
    {
        for (var i = 0; i < _enemies.Count; i++)
        {
            if (_enemies.Forms[i] is not { } enemy)
                continue;
            var level = i < _levels.Length ? _levels[i] : summoner.Enemy.Level;
            var lane = i < _lanes.Length ? _lanes[i] : Game.Current.Random.Next(Consts.EnemyLaneCount);
            if (lane >= 0)
            {
                IBattle.Instance.CreateEnemy(enemy, level, lane);
                continue;
            }
            var pivot = summoner.Controller.PivotPosition;
            var beside = i < _positions.Length ? _positions[i] : Vector2.Zero;
            IBattle.Instance.CreateEnemy(enemy, level, new Vector2(pivot.X, pivot.Y) + beside);
        }
    }
}

/// <summary>Plays a motion and has no other effect.</summary>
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

/// <summary>Hits random targets in range, one after another.</summary>
public sealed class RandomAttack : MotionAction
{
    // Parallel lists: one index is picked at random for each series of hits.
    private readonly GameObjectContainers _hitEffectPrefabs = new();
    private readonly float[] _hitEffectIntervals = [];
    private readonly ElementType[] _elementTypes = [];
    private readonly bool[] _validElementTypes = [];

    /// <summary>Whether each target is hit at most once.</summary>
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
        var element = _validElementTypes.ElementAtOrDefault(kind) && kind < _elementTypes.Length
            ? _elementTypes[kind]
            : enemy.Status.elementType;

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

/// <summary>Fires shots.</summary>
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

/// <summary>Applies status effects to its targets, never to the ship.</summary>
public sealed class StatusEffectAttacher : MotionAction
{
    private readonly StatusEffectContainers _effects = new();

    /// <summary>
    /// Delay in seconds after which the effects are applied once. If negative, they are applied at the motion's action events.
    /// </summary>
    private readonly float _interval = -1;

    protected override Action? Prepare(ActionPattern pattern)
    {
        IUnit[] targets = [.. FindTargets(pattern)];
        if (targets.All(target => target.IsDefenseLine))
            return null;
        if (_interval < 0)
            return () => Attach(pattern, targets);
        // The delay starts now, so the motion's action events do nothing.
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
                    pattern.EnemyUnit, _effects.Forms, pattern.Value,
                    StatusEffect.UseType.Ability, StatusEffectForm.CallOnMethod.FinishedStrike);
        }
    }
}
