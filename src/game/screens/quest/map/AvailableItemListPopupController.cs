namespace Orvane;

/// <summary>Lists what a weekly area drops. Takes a <see cref="WeeklyQuestParameter"/>.</summary>
public sealed class AvailableItemListPopupController : PopupController
{
    public static string PrefabName => "AvailableItemListPopup";

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        foreach (var chapter in ((WeeklyQuestParameter)parameter!).area!.Chapters)
            chapter.AddChapterRewardToRequest();
        base.OnRequestAssets(parameter, completion);
    }
}
