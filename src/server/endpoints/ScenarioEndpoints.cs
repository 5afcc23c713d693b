namespace Orvane.Server;

/// <summary>Progress in tutorials and stories.</summary>
internal sealed class ScenarioEndpoints : Endpoints
{
    private const string StartingPresentReason = "はじめてのねかしつけのごほうびです";

    /// <summary>The price of one draw, and the coins of the guided battle.</summary>
    private static readonly (ResourceType Type, int Amount)[] StartingPresents =
        [(ResourceType.PricedCoin, 5), (ResourceType.NormalCoin, 100)];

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
        if (scenarioId == Profile.Tutorial && Player.User.Scenarios.GetValueOrDefault(scenarioId) != Profile.Finished)
        {
            Player.FinishTutorial();
            Player.LessonEndedAt = Time;
            foreach (var (type, amount) in StartingPresents)
                Player.AddPresent(type, id: 0, amount, StartingPresentReason, Now);
        }
        Player.User.Scenarios[scenarioId] = Profile.Finished;
    }

    [Path("/stories/update")]
    public void UpdateStory(int storyId, int stateId)
    {
        var story = Records.Get<StoryForm>(storyId);
        Refusal.Unless(stateId is >= 0 and <= StoryForm.Received);
        Player.User.Stories[storyId] = Math.Max(stateId, Player.User.Stories.GetValueOrDefault(storyId));
        if (stateId != StoryForm.Received || !story.IsHomeEvent || !Player.PaidStories.Add(storyId))
            return;
        Refusal.Unless(IsOpenSomewhere(StoryForm.HomeEventDay));
        Player.AddUnclaimedPresent(story.Type, story.RewardId, story.RewardValue, story.Message ?? "", Now);
    }
}
