using Orvane.Assets;

namespace Orvane;

/// <summary>When enemies do something.</summary>
public abstract class ActionConditionForm : Form
{
    /// <summary>How likely the condition counts as false without being asked, from 0 to 1.</summary>
    public readonly float deselectionRate;

    public abstract bool IsTrue(ActionPattern pattern);

    public bool Holds(ActionPattern pattern) => !(Game.Current.Random.NextSingle() < deselectionRate) && IsTrue(pattern);
}

public sealed class ActionConditionContainer : Container<ActionConditionForm>;

public sealed class ActionConditionContainers : Containers<ActionConditionContainer, ActionConditionForm>;
