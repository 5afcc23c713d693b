/*
 * Builds the result dialog from a PresentListPopupParameter, which serves both a receipt and a
 * warning; a warning has an empty Received list. WillAppear keeps the OK callback, and
 * OnPressOkBtn closes the popup before running it. The controller's back key takes the same route.
 */
namespace Orvane.PresentListPopups;

/// <summary>The view of the present box's result popup.</summary>
public sealed class PresentListPopup : RootObject
{
    private readonly Text _title = null!;
    private readonly Rectangle _contents = null!;
    private readonly GameObject _rewards = null!;
    private readonly Template _reward = null!;
    private readonly GameObject _apology = null!;
    private readonly Text _message = null!;

    private Action? _onPressOkBtn;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        var result = (PresentListPopupParameter)parameter!;
        var texts = GameText.Instance;
        _onPressOkBtn = result.onPushOkBtn;
        _title.Content = texts.scenePresentListPopupTitle;
        // The two grade-up lines are independent, so both appear when one unit grades up and
        // another goes past its maximum.
        _message.Content = result.message
            + (result.HasGradeUp ? "\n" + texts.scenePresentListPopupGradeUpMessage : "")
            + (result.HasGradeUpOver ? "\n" + texts.scenePresentListPopupGradeUpOverMessage : "");
        ListHelper.Fill(_rewards, _reward, result.Received, (RewardIcon icon, Present present) => icon.Set(present.GetContent()), _apology);
        _rewards.ActiveSelf = result.Received.Count > 0;
        // Comes after the message and rewards are set, because the panel is sized to them.
        DialogHelper.GrowPanelToFit(_contents);
        SoundFXHelper.Play(result.Received.Count > 0 ? "ItemGet" : "error");
        base.WillAppear(parameter, completion);
    }

    public void OnPressOkBtn()
    {
        ClosePopup(notifyParent: false);
        _onPressOkBtn?.Invoke();
    }
}
