using Orvane.Assets;

namespace Orvane;

/// <summary>Shows the next boss of a challenge chapter. Takes a <see cref="ChallengeQuestParameter"/> whose chapter is set.</summary>
public sealed class ChallengeDetailController : PopupController
{
    public static string PrefabName => "ChallengeDetail";

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        Form.AddToRequest<ChapterForm>(((QuestParameter)parameter!).Chapter!.Id, Asset.DependencyMode.WithChild);
        base.OnRequestAssets(parameter, completion);
    }
}
