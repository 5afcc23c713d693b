/*
 * Fills the message dialog from its parameter and handles its button. WillAppear copies the texts,
 * the callback and the closing flags before the dialog appears. OnPressOkBtn later reads those
 * flags to choose how to close, then runs the callback.
 */
namespace Orvane.MessageDialogs;

/// <summary>A title, a message and one button.</summary>
public sealed class MessageDialog : RootObject
{
    internal readonly HyphenationJpn hypJpn = null!;

    private readonly Text _title = null!;
    private readonly Text _message = null!;
    private readonly Rectangle _texts = null!;
    private readonly Text _okLabel = null!;
    private readonly Picture _buttonImage = null!;
    private Action? _onPressOkBtn;
    private bool _isNotifyParent;
    private bool _dontClose;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        if (parameter is MessageDialogParameter given)
        {
            _title.Content = given.title ?? "";
            hypJpn.SetPhrases(given.message);
            // Has to follow the title and message assignments, since it measures those texts.
            DialogHelper.GrowPanelToFit(_texts);
            _onPressOkBtn = given.onPushOkBtn;
            _isNotifyParent = given.isNotifyParent;
            _dontClose = given.dontClose;
            _okLabel.Content = given.btnText;
            var isClose = given.type == MessageDialogParameter.DialogType.Close;
            ButtonHelper.SetType(_buttonImage.Object, isClose ? ButtonType.GrayIcon : ButtonType.OkIcon);
        }
        base.WillAppear(parameter, completion);
    }

    public void OnPressOkBtn()
    {
        // Presses during closing are dropped, so the callback does not run again.
        var dialog = GetController<MessageDialogController>();
        if (dialog.IsClosing)
            return;
        // isNotifyParent takes precedence: with dontClose also set, the dialog still closes.
        if (_isNotifyParent)
            dialog.OnCloseWithNotifyParent();
        else if (!_dontClose)
            dialog.Close(notifyParent: false);
        _onPressOkBtn?.Invoke();
    }
}
