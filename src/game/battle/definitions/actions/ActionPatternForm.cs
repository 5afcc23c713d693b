using Orvane.Assets;
using Orvane.Battles;

namespace Orvane;

/// <summary>Defines an enemy action's targets and conditions. Subclasses implement what it does.</summary>
public abstract class ActionPatternForm : Form
{
    private readonly string _description = "";
    private readonly ActionConditionContainers _andActionConditions = new();
    private readonly ActionConditionContainers _orActionConditions = new();

    /// <summary><see cref="TargetType.None"/> targets the units in the enemy's attack range.</summary>
    private readonly TargetType _targetType = TargetType.None;

    private readonly int _targetCount;
    private readonly BoostProperties _property;
    private readonly ActionPatternContainer _continuously = new();
    private readonly bool _isExceptDefenseLine;

    public string DisplayName => displayName;
    public string Description => _description;

    public ActionConditionForm?[] AndActionConditions => _andActionConditions.Forms;

    /// <summary>At least one must hold, unless the list is empty.</summary>
    public ActionConditionForm?[] OrActionConditions => _orActionConditions.Forms;

    /// <summary>The type of damage the action deals.</summary>
    public BoostProperties Property => _property;

    /// <summary>The follow-up action, executed right after this one.</summary>
    public ActionPatternForm? Continuously => _continuously.Form;

    public bool IsExceptDefenseLine => _isExceptDefenseLine;

    /// <summary>Maximum number of targets.</summary>
    public int TargetCount => _targetCount;

    protected TargetType TargetType => _targetType;

    /// <summary>Starts the action and marks the pattern as executing until it ends.</summary>
    /// <param name="isWaitingMotion">False for a follow-up action, which plays no motion of its own.</param>
    /// <returns>False when there is nothing to do; the enemy then tries something else.</returns>
    public abstract bool Execute(ActionPattern pattern, bool isWaitingMotion);

    public virtual bool CanSelect(ActionPattern pattern) => CheckAndConditions(pattern) && CheckOrConditions(pattern);

    public virtual IReadOnlyList<IUnit> FindTargets(ActionPattern pattern)
    {
        var targets = FindAllTargets(pattern);
        if (TargetType == TargetType.None && IsExceptDefenseLine)
            targets = [.. targets.Where(target => !target.IsDefenseLine)];
        return targets.Count > TargetCount ? [.. targets.Take(TargetCount)] : targets;
    }

    public bool CheckAndConditions(ActionPattern pattern) => AndActionConditions.All(condition => condition?.Holds(pattern) != false);

    public bool CheckOrConditions(ActionPattern pattern) =>
        OrActionConditions.Length == 0 || OrActionConditions.Any(condition => condition?.Holds(pattern) == true);

    protected IReadOnlyList<IUnit> FindAllTargets(ActionPattern pattern) => TargetType == TargetType.None
        ? pattern.EnemyUnit.GetAttackTargets(pattern.EnemyUnit.Enemy.SpecForm.combatAttackIsAreaBlast)
        : pattern.EnemyUnit.FindCombatTargets(TargetType);
}

public sealed class ActionPatternContainer : Container<ActionPatternForm>;

public sealed class ActionPatternContainers : Containers<ActionPatternContainer, ActionPatternForm>;
