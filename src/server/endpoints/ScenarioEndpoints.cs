namespace Orvane.Server;

/// <summary>Progress in tutorials and stories.</summary>
internal sealed class ScenarioEndpoints : Endpoints
{
    [Path("/scenarios/update")]
    public void Update(int scenarioId, int scenarioActionId)
    {
        Records.Require("ScenarioForm", scenarioId);
        Refusal.Unless(scenarioActionId >= 0);
        if (Player.User.Scenarios.GetValueOrDefault(scenarioId) != Profile.Finished)
            Player.User.Scenarios[scenarioId] = scenarioActionId;
    }

    [Path("/scenarios/complete")]
    public void Complete(int scenarioId)
    {
        Records.Require("ScenarioForm", scenarioId);
        if (scenarioId == Profile.Tutorial)
            Player.FinishTutorial();
        Player.User.Scenarios[scenarioId] = Profile.Finished;
    }

    [Path("/stories/update")]
    public void UpdateStory(int storyId, int stateId)
    {
        Records.Require("StoryForm", storyId);
        Refusal.Unless(stateId is >= 0 and <= 2);
        Player.User.Stories[storyId] = Math.Max(stateId, Player.User.Stories.GetValueOrDefault(storyId));
    }
}
