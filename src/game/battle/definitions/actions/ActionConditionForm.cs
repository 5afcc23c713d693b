using Orvane.Assets;

namespace Orvane;

/// <summary>A condition that decides whether an enemy may use an action.</summary>
public abstract class ActionConditionForm : Form
{
    /// <summary>Probability, from 0 to 1, that the condition counts as false without being evaluated.</summary>
    public readonly float deselectionRate;

    public abstract bool IsTrue(ActionPattern pattern);

    public bool Holds(ActionPattern pattern) => !(Game.Current.Random.NextSingle() < deselectionRate) && IsTrue(pattern);
}

public sealed class ActionConditionContainer : Container<ActionConditionForm>;

public sealed class ActionConditionContainers : Containers<ActionConditionContainer, ActionConditionForm>;
