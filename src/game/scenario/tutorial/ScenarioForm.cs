using Orvane.Assets;

namespace Orvane;

/// <summary>A step-by-step tutorial.</summary>
public abstract class ScenarioForm : DurationForm
{
    /// <summary>The progress value of a finished tutorial.</summary>
    public const int FinishedId = -1;

    /// <summary>Actions whose assets are loaded with the scenario. The player follows the actions' next ids, not this list.</summary>
    public readonly ScenarioActionContainers actions = new();

    /// <summary>When several tutorials are pending, the one with the highest priority plays.</summary>
    public readonly int priority;

    /// <summary>The id of the first action.</summary>
    [RefersTo(typeof(ScenarioActionForm))]
    public readonly int firstScenarioId;

    public ScenarioActionForm[] Actions => actions.Existing;
    public int Priority => priority;
    public int FirstScenarioId => firstScenarioId;

    /// <summary>Runs before the first step of every play, also of a resumed one.</summary>
    public virtual IEnumerator<Wait> WillPlayRoutine(bool isFirst)
    {
        yield return Wait.Frame;
    }

    public virtual void OnFinished() { }
}

public sealed class ScenarioContainer : Container<ScenarioForm>;

public sealed class ScenarioContainers : Containers<ScenarioContainer, ScenarioForm>;
