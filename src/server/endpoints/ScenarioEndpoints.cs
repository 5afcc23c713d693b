namespace Orvane.Server;

/// <summary>Progress in tutorials and stories.</summary>
internal sealed class ScenarioEndpoints : Endpoints
{
    [Path("/scenarios/update")]
    public void Update(int scenarioId, int scenarioActionId) => Player.User.Scenarios[scenarioId] = scenarioActionId;

    [Path("/scenarios/complete")]
    public void Complete(int scenarioId)
    {
        if (scenarioId == Profile.Tutorial)
            Player.FinishTutorial();
        Player.User.Scenarios[scenarioId] = Profile.Finished;
    }

    [Path("/stories/update")]
    public void UpdateStory(int storyId, int stateId)
    {
        if (stateId is < 0 or > 2)
            throw new Refusal(Refusal.NotAllowed);
        Player.User.Stories[storyId] = stateId;
    }
}
