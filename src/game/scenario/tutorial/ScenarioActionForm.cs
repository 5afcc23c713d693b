using Orvane.Assets;

namespace Orvane;

/// <summary>One step of a scenario. The subclass says what happens; these fields tell the player how to frame it.</summary>
public abstract class ScenarioActionForm : Form
{
    private const double SuspiciousWait = 30;

    public readonly ScenarioContainer scenario = new();
    public readonly ScenarioConditionContainer condition = new();

    /// <summary>A value below 1 ends the scenario.</summary>
    [RefersTo(typeof(ScenarioActionForm))]
    public readonly int nextScenarioId;

    /// <summary>After the action, wait for a tap anywhere. The interface is off meanwhile.</summary>
    public readonly bool isTap;

    public readonly bool isBattlePause;
    public readonly bool isBattleResume;
    public readonly bool isOperationProhibited;
    public readonly float timeout = float.MaxValue;
    public readonly float nextIdleTime;

    /// <summary>
    /// Any entry makes the action a checkpoint. With several, a resumed play executes all but the last and continues at the last.
    /// </summary>
    [RefersTo(typeof(ScenarioActionForm))]
    public readonly int[] replayIds = [];

    /// <summary>Stamped on the saved battle. Resuming here without that battle starts the scenario over.</summary>
    public readonly string battleDataTag = "";

    /// <summary>The game time at which the running action began.</summary>
    public static double ExecutedTime
    {
        get => ScenarioState.Current.ExecutedTime;
        set => ScenarioState.Current.ExecutedTime = value;
    }

    public virtual int NextScenarioId => nextScenarioId;

    public bool IsTimeout => timeout <= Game.Current.Time.Game - ExecutedTime;

    /// <summary>Called once per play, before the action's first execution.</summary>
    public virtual void Initialize() { }

    /// <summary>The player stops the routine at a restart, so whatever it switches on must be switched off in a finally block.</summary>
    public virtual IEnumerator<Wait> ExecuteRoutine()
    {
        Execute();
        yield return Wait.Frame;
    }

    /// <summary>The work of an action that does not wait.</summary>
    protected virtual void Execute() { }

    /// <summary>Waits for something that the game brings about by itself, and warns if wrong records seem to prevent it.</summary>
    protected IEnumerator<Wait> Until(Func<bool> isDone)
    {
        var time = Game.Current.Time;
        for (var warnAt = time.Real + SuspiciousWait; !isDone();)
        {
            if (time.Real > warnAt)
            {
                Game.Current.Log.Warning($"Scenario action {id} ({GetType().Name}) has waited for {SuspiciousWait} seconds.");
                warnAt = double.PositiveInfinity;
            }
            yield return Wait.Frame;
        }
    }
}

public sealed class ScenarioActionContainer : Container<ScenarioActionForm>;

public sealed class ScenarioActionContainers : Containers<ScenarioActionContainer, ScenarioActionForm>;
