/*
 * Shows the content that the reward's type, id and value resolve to, with a line of text from the
 * parameter.
 */
namespace Orvane.ResultRewardPopups;

public sealed class ResultRewardPopup : RootObject
{
    private readonly RewardIcon _icon = null!;
    private readonly Text _reward = null!;
    private readonly Text _message = null!;
    private Action? _onClose;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        var given = (ResultRewardPopupParameter)parameter!;
        var content = ContentManager.GetContent(given.reward.type, given.reward.rewardId, given.reward.rewardValue);
        _icon.Set(content);
        (_reward.Content, _message.Content, _onClose) = ($"「{content.DisplayName}」をGET!", given.text, given.onClose);
        base.WillAppear(parameter, completion);
    }

    /// <summary>
    /// Runs the callback while the popup is still open, then closes it and notifies the parent,
    /// which is how the result screen learns that it may go on.
    /// </summary>
    private void OnPressCloseBtn()
    {
        _onClose?.Invoke();
        ClosePopup(notifyParent: true);
    }
}
