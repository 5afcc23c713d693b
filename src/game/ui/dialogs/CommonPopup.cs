/*
 * Fills the dialog template from a CommonPopupParameter before it appears, then turns button
 * presses into the stored callbacks. Set copies the texts, button types, callbacks and flags into
 * the view; the press handlers later read only those fields. Most presses go through CloseAndRun,
 * which closes the dialog and then runs the answer. The controller reads IsBlockBackKey and
 * IrreversibleButton from here and sends the back key to OnPressNoBtn or ClosePopup.
 */
using System.Numerics;

namespace Orvane.CommonPopups;

/// <summary>The view of the confirmation dialog: a message with two or three buttons.</summary>
public class CommonPopup : RootObject
{
    /// <summary>
    /// These index _buttons, whose order is close, yes, no. The parameter counts differently: its
    /// first button is No, its second Yes and its third Close.
    /// </summary>
    private const int Close = 0;
    private const int Yes = 1;
    private const int No = 2;

    /// <summary>The value of <see cref="CommonPopupParameter.messageLineSpacing"/> that keeps the template's spacing.</summary>
    private const float DefaultLineSpacing = 0.7f;

    internal readonly HyphenationJpn messageHypJpn = null!;
    internal readonly HyphenationJpn warningHypJpn = null!;

    private readonly Text _title = null!;
    private readonly Text _message = null!;
    private readonly Text _warningMessage = null!;
    private readonly Rectangle _texts = null!;
    private readonly Text _firstButtonText = null!;
    private readonly Text _secondButtonText = null!;
    private readonly Text _thirdButtonText = null!;
    private readonly GameObject[] _buttons = null!;
    private Action? _onPressFirstButton;
    private Action? _onPushFirstButtonNotClose;
    private Action? _onPressSecondButton;
    private Action? _onPressThirdButton;
    private bool _notifyParent;
    private bool _isBlockBackKey;

    /// <summary>The button whose answer loses something for good, or null.</summary>
    internal GameObject? IrreversibleButton { get; private set; }

    public bool IsBlockBackKey() => _isBlockBackKey;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        // With any other parameter or null, the template's texts stay and the callbacks remain
        // null, so a button just closes the dialog.
        if (parameter is CommonPopupParameter given)
            Set(given);
        base.WillAppear(parameter, completion);
    }

    public void OnPressNoBtn()
    {
        // The dialog stays open only if the non-closing action is the sole one set. With both set
        // the closing action wins, and with neither the dialog closes without running anything.
        if (_onPressFirstButton is not null || _onPushFirstButtonNotClose is null)
            CloseAndRun(_onPressFirstButton);
        else if (Controller.IsOnTop)
            _onPushFirstButtonNotClose();
    }

    public void OnPressYesBtn() => CloseAndRun(_onPressSecondButton);

    public void OnPressCloseBtn() => CloseAndRun(_onPressThirdButton);

    /// <summary>Shows the third button, and moves and narrows the other two to fit.</summary>
    public void SetThreeButton()
    {
        _buttons[Close].ActiveSelf = true;
        _buttons[Yes].Rectangle!.Width = _buttons[No].Rectangle!.Width = _buttons[Close].Rectangle!.Width;
        // The shifts are relative to the current positions, so a second call would move the
        // buttons again.
        _buttons[Yes].LocalPosition -= new Vector3(119, 0, 0);
        _buttons[No].LocalPosition -= new Vector3(56, 0, 0);
    }

    public void SetButtonType(ButtonType close, ButtonType yes, ButtonType no)
    {
        ButtonHelper.SetType(_buttons[Close], close);
        ButtonHelper.SetType(_buttons[Yes], yes);
        ButtonHelper.SetType(_buttons[No], no);
    }

    private void CloseAndRun(Action? action)
    {
        // Ignores presses while the dialog is not on top.
        if (!Controller.IsOnTop)
            return;
        // Closing comes before the action, so whatever the action opens is opened after this
        // dialog was told to close.
        ClosePopup(_notifyParent);
        action?.Invoke();
    }

    private void Set(CommonPopupParameter given)
    {
        _title.Content = given.title ?? "";
        _message.TextSize = given.messageFontSize;
        // Scales the template's own spacing: 0.7 gives a factor of 1 and 1.4 doubles it. Since it
        // multiplies the current value, applying it twice would compound.
        _message.LineSpacing *= given.messageLineSpacing / DefaultLineSpacing;
        _warningMessage.LineSpacing *= given.messageLineSpacing / DefaultLineSpacing;
        // The column keeps the two texts apart, so blank lines between them are dropped.
        messageHypJpn.SetPhrases(given.message?.TrimEnd());
        if (given.warningMessage is not null)
        {
            _warningMessage.Object.ActiveSelf = true;
            warningHypJpn.SetPhrases(given.warningMessage.TrimStart());
        }
        // Has to follow the message and warning, since the panel is sized to their contents.
        DialogHelper.GrowPanelToFit(_texts);

        _onPressFirstButton = given.onPushFirstButton;
        _onPushFirstButtonNotClose = given.onPushFirstButtonNotClose;
        _onPressSecondButton = given.onPushSecondButton;
        // A null label keeps the text of the template.
        _firstButtonText.Content = given.FirstButtonText ?? _firstButtonText.Content;
        _secondButtonText.Content = given.SecondButtonText ?? _secondButtonText.Content;
        if (given.hasThreeButton)
        {
            SetThreeButton();
            _thirdButtonText.Content = given.ThirdButtonText ?? _thirdButtonText.Content;
            _onPressThirdButton = given.onPushThirdButton;
        }
        // The arguments run from third to first to match the close, yes, no order of
        // SetButtonType.
        SetButtonType(given.ThirdButtonType, given.SecondButtonType, given.FirstButtonType);
        // A refusal that discards something takes precedence, so No is marked even when Yes has
        // the risk icon.
        IrreversibleButton = given.DiscardsOnRefusal ? _buttons[No] : given.SecondButtonType == ButtonType.RiskIcon ? _buttons[Yes] : null;
        _notifyParent = given.CloseWithNotifyParent;
        _isBlockBackKey = given.IsBlockBackKey;
    }
}
