namespace Orvane.ReviewPopups;

/// <summary>The view of the review question. Either answer completes the review mission.</summary>
public sealed class ReviewPopup : RootObject
{
    private readonly DrRezo _drRezo = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _drRezo.Create();
        _drRezo.PlayDefalt();
        base.WillAppear(parameter, completion);
    }

    private void OnPressGood() => CommonPopupController.AskToLeave(
        ClientConfig.AndroidReviewUrl, "レビューする", "ストアのレビューページに遷移します。\nよろしいですか？", "はい", GoReview,
        onRefused: () => ClosePopup(notifyParent: true));

    private void OnPressBad()
    {
        RecordAnswer();
        ClosePopup(notifyParent: true);
    }

    /// <summary>Opens the page after home, because a page of the game's own is a popup, which a change of screen would close.</summary>
    private static void GoReview()
    {
        RecordAnswer();
        Frameworks.Controller.Create<HomeController>(null, (_, _) => AddressOpener.Open(ClientConfig.AndroidReviewUrl));
    }

    private static void RecordAnswer()
    {
        GameData.Instance.Achievement.RecordReview();
        GameData.Instance.Save();
    }
}
