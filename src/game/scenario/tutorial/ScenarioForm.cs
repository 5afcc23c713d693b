using Orvane.Assets;

namespace Orvane;

/// <summary>A step-by-step tutorial.</summary>
public abstract class ScenarioForm : DurationForm
{
    /// <summary>The progress value of a finished tutorial.</summary>
    public const int FinishedId = -1;

    /// <summary>When several tutorials are pending, the one with the highest priority plays.</summary>
    public readonly int priority;

    /// <summary>The id of the first step.</summary>
    public readonly int firstScenarioId;

    public int Priority => priority;
    public int FirstScenarioId => firstScenarioId;
}

public sealed class ScenarioContainer : Container<ScenarioForm>;

public sealed class ScenarioContainers : Containers<ScenarioContainer, ScenarioForm>;
