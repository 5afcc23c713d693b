namespace Orvane.MessageWindows;

/// <summary>Shows messages one at a time. It reads the touches directly, so it advances while the interface is switched off.</summary>
public class MessageWindowPopup : RootObject
{
    /// <summary>Seconds in which a new message takes no tap: a double-click must not skip it unseen.</summary>
    private const double SecondsToSee = 0.4;

    private readonly Text _messageText = null!;

    private MessageWindowPopupParameter _param = new() { messages = ["メッセージ1", "メッセージ2", "メッセージ3"] };
    private int messageIndex;
    private bool _tapping;
    private double _seenAt;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _param = parameter as MessageWindowPopupParameter ?? _param;
        _messageText.TextSize = _param.messageFontSize;
        _messageText.LineSpacing = _param.messageLineSpacing;
        ShowMessage();
        base.WillAppear(parameter, completion);
    }

    public void OnPressMessageText()
    {
        if (ScenarioPlayer.Instance is { IsDisable: true })
            return;
        if (++messageIndex < _param.messages.Length)
        {
            ShowMessage();
            return;
        }
        ClosePopup(notifyParent: false);
        _param.onCompleted?.Invoke();
    }

    protected virtual void OnChanged(int index) { }

    protected override void OnFrame()
    {
        // A tap on a dialog above the window is not meant for the message.
        if (!IsAppeared || !Controller.IsForeground)
        {
            _tapping = false;
            _seenAt = Time.Real;
            return;
        }
        if (Time.Real < _seenAt + SecondsToSee)
            return;
        _tapping |= Game.Input.WentDown;
        if (!_tapping || Game.Input.TouchCount > 0)
            return;
        _tapping = false;
        SoundFXHelper.Play("MessageTap");
        OnPressMessageText();
    }

    private void ShowMessage()
    {
        _seenAt = Time.Real;
        _messageText.Object.Get<HyphenationJpn>()!.SetText(_param.messages.ElementAtOrDefault(messageIndex));
        OnChanged(messageIndex);
    }
}
