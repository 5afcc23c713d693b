/*
 * Offers a story in a yes/no popup, plays it, reopens home and then claims the story's reward. The
 * claim goes to the server as one batch that marks the story as received and adds the present.
 * Local data changes only in the reply callbacks, so it follows what the server has answered.
 */
namespace Orvane.Homes;

/// <summary>The story that the sleeping guide offers on April 1, and its reward.</summary>
public static class AprilStory
{
    private const string Title = "4月1日限定ストーリー";

    /// <param name="home">The parameter with which home reopens after the story.</param>
    public static void Offer(QuestParameter home) =>
        PopupController.Create<OpenStoryConfirmationPopupController>(new OpenStoryConfirmationPopupParameter
        {
            title = Title,
            message = $"{Title}\n「vozuの夢のような一日」を見ますか？",
            onPushYesBtn = () => OpenStory(home),
        });

    /// <summary>
    /// The parameter travels from the popup through the story to home. The claim runs from the
    /// callback given to home's creation, so its dialog follows the reopening.
    /// </summary>
    private static void OpenStory(QuestParameter home) => Frameworks.Controller.Create<StoryController>(new StoryParameter
    {
        storyId = SeasonEvent.AprilFoolStoryId,
        onComplete = () => Frameworks.Controller.Create<HomeController>(home, (_, _) => ReceiveStoryReward()),
    });

    /// <summary>Sends the reward to the present box, unless it has been received before.</summary>
    public static void ReceiveStoryReward()
    {
        // A form of another type ends here too. The received state is what stops a second viewing
        // from sending a second present.
        if (Asset.Load<StoryForm>(SeasonEvent.AprilFoolStoryId) is not Stories.HomeEvent story || StoryData.Instance.IsReceived(story))
            return;
        var present = new Present { formType = story.Type, formId = story.RewardId, amount = story.RewardValue };
        present.description = story.Message;
        const StoryStateType received = StoryStateType.Received;
        Net.Instance.AddRequest(new Stories.UpdateRequest(story.id, received), _ => StoryData.Instance.Set(story, received))
            .AddRequest(new Presents.AddRequest(present), reply =>
            {
                GameData.Instance.Presents.Add(reply.Present!.presentId, reply.Present);
                var reward = MissionHelper.GetRewardText(story.Type, story.RewardId, story.RewardValue);
                DialogHelper.CreateDialog(Title, $"{Title}\r\nを見た報酬として下記をプレゼントBoxに送りました。\r\n\r\n報酬 : {reward}");
            })
            .Request(Net.RequestingLevel.Must);
    }
}
