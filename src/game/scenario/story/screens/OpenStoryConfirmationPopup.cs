/*
 * Shows a yes/no question from its parameter, which WillAppear must store before either button
 * handler can read its callback.
 */
namespace Orvane.OpenStoryConfirmationPopups;

public sealed class OpenStoryConfirmationPopup : RootObject
{
    private readonly Text _title = null!;
    private readonly Text _message = null!;
    private OpenStoryConfirmationPopupParameter _param = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        // The parameter is required: another type fails in this cast, and null fails on the next
        // line.
        _param = (OpenStoryConfirmationPopupParameter)parameter!;
        _title.Content = _param.title;
        _message.Content = _param.message;
        base.WillAppear(parameter, completion);
    }

    private void OnPressYesBtn() => Answer(_param.onPushYesBtn);

    private void OnPressNoBtn() => Answer(_param.onPushNoBtn);

    private void Answer(Action? callback)
    {
        ClosePopup(notifyParent: false);
        // A null callback is allowed, and the button then only closes the popup.
        callback?.Invoke();
    }
}
