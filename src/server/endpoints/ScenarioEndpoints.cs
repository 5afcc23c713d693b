namespace Orvane.Server;

/// <summary>How far the player is in lessons and stories.</summary>
internal sealed class ScenarioEndpoints : Endpoints
{
    private const int Tutorial = 1;
    private const int Finished = -1;

    [Path("/scenarios/update")]
    public void Update(int scenarioId, int scenarioActionId) => Player.User.Scenarios[scenarioId] = scenarioActionId;

    [Path("/scenarios/complete")]
    public void Complete(int scenarioId)
    {
        Player.User.Scenarios[scenarioId] = Finished;
        if (scenarioId == Tutorial)
            Player.User.GameStatus = GameStatus.Play;
    }

    [Path("/stories/update")]
    public void UpdateStory(int storyId, int stateId)
    {
        if (stateId is < 0 or > 2)
            throw new Refusal(Refusal.NotAllowed);
        Player.User.Stories[storyId] = stateId;
    }
}
