/*
 * Requests the assets of the chapter's form by its id, with their children, ahead of the base
 * class's own request. The parameter must be a BattleParameter with a chapter.
 */
using Orvane.Assets;

namespace Orvane;

/// <summary>Shows the points that a challenge boss was worth.</summary>
public sealed class ResultChallengePopupController : PopupController
{
    public static string PrefabName => "ResultChallengePopup";

    public override bool IsTappedThrough => true;

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        var chapter = ((BattleParameter)parameter!).Chapter!;
        Form.AddToRequest<ChapterForm>(chapter.Id, Asset.DependencyMode.WithChild);
        base.OnRequestAssets(parameter, completion);
    }
}
