/*
 * Builds the posts that report scenario progress, one for a checkpoint and one for the end, both
 * carrying a scenario id and an action id.
 */
using Orvane.Nets;

namespace Orvane.Scenarios;

public abstract class ScenarioRequest(int scenarioId, int actionId) : Request
{
    public override Method Method => Method.Post;

    public override Dictionary<string, object> CreateParameters() =>
        new() { ["scenario_id"] = scenarioId, ["scenario_action_id"] = actionId };
}

/// <summary>Records a checkpoint.</summary>
public sealed class UpdateRequest(ScenarioActionForm action) : ScenarioRequest(action.scenario.Id, action.id)
{
    public override string Path => "/scenarios/update.mpac";
}

public sealed class CompleteRequest : ScenarioRequest
{
    public CompleteRequest(ScenarioActionForm finalAction) : base(finalAction.scenario.Id, finalAction.id) { }

    /// <summary>
    /// For a play in which no action ran; -1 is sent in place of an action id.
    /// </summary>
    public CompleteRequest(ScenarioForm scenario) : base(scenario.id, ScenarioForm.FinishedId) { }

    public override string Path => "/scenarios/complete.mpac";
}
