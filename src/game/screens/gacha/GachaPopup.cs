/*
 * Puts a question to the player and passes the answer to the opener's callbacks. WillAppear takes
 * over the text and both callbacks, and both buttons end in Answer.
 */
namespace Orvane.GachaPopups;

/// <summary>The question before a draw.</summary>
public sealed class GachaPopup : RootObject
{
    public readonly BoxCollider tutorialTapArea = null!;

    private readonly Text _message = null!;

    private Action? _onPressYesBtn;
    private Action? _onPressNoBtn;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        if (parameter is GachaPopupParameter question)
            (_message.Content, _onPressYesBtn, _onPressNoBtn) = (question.message, question.onPushYesBtn, question.onPushNoBtn);
        base.WillAppear(parameter, completion);
    }

    public void OnPressYesBtn() => Answer(_onPressYesBtn);
    public void OnPressNoBtn() => Answer(_onPressNoBtn);

    /// <summary>
    /// The argument is read before the fields are cleared, so the chosen action still runs here
    /// while a second press finds null.
    /// </summary>
    private void Answer(Action? action)
    {
        (_onPressYesBtn, _onPressNoBtn) = (null, null);
        ClosePopup(notifyParent: false);
        action?.Invoke();
    }
}
