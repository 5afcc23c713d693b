/*
 * Falls back to the first advent chapter when the parameter is missing or of another type, then
 * requests the assets of the chapter's rewards and of the area.
 */
namespace Orvane;

/// <summary>Lists the cats and items that an advent boss drops. Takes an <see cref="AdventQuestParameter"/>.</summary>
public sealed class AdventRewardPopupController : PopupController
{
    public static string PrefabName => "AdventRewardPopup";

    public override void OnWillAppear(ref ControllerParameter? parameter, Completion completion)
    {
        parameter = parameter as AdventQuestParameter ?? AdventQuestParameter.OfFirstChapter();
        base.OnWillAppear(ref parameter, completion);
    }

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        // The direct cast relies on OnWillAppear having put an AdventQuestParameter in place.
        var quest = (AdventQuestParameter)parameter!;
        quest.Chapter!.Form!.AddRewardToRequest();
        quest.AdventArea!.AddToRequest();
        base.OnRequestAssets(parameter, completion);
    }
}
