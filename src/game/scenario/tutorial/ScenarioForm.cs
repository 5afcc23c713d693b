using Orvane.Assets;

namespace Orvane;

/// <summary>A lesson that leads the player step by step.</summary>
public abstract class ScenarioForm : DurationForm
{
    /// <summary>The progress of a lesson that is over.</summary>
    public const int FinishedId = -1;

    /// <summary>Of several open lessons the one with the highest is played.</summary>
    public readonly int priority;

    /// <summary>The step at which it starts.</summary>
    public readonly int firstScenarioId;

    public int Priority => priority;
    public int FirstScenarioId => firstScenarioId;
}

public sealed class ScenarioContainer : Container<ScenarioForm>;

public sealed class ScenarioContainers : Containers<ScenarioContainer, ScenarioForm>;
