namespace Orvane.MessageWindows;

/// <summary>Shows messages one at a time. It reads the touches directly, so it advances while the interface is switched off.</summary>
public class MessageWindowPopup : RootObject
{
    private readonly Text _messageText = null!;

    private MessageWindowPopupParameter _param = new() { messages = ["メッセージ1", "メッセージ2", "メッセージ3"] };
    private int messageIndex;
    private bool _tapping;

    /// <summary>When the latest tap counted, or the window came into view. The rest of a double-click would skip a message unseen.</summary>
    private double _tappedAt;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _param = parameter as MessageWindowPopupParameter ?? _param;
        _messageText.TextSize = _param.messageFontSize;
        _messageText.LineSpacing = _param.messageLineSpacing;
        _tappedAt = Time.Real;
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
            _tappedAt = Time.Real;
            return;
        }
        if (Game.Input.WentDown && Time.Real >= _tappedAt + PressGate.LongestDoubleClick)
            (_tapping, _tappedAt) = (true, Time.Real);
        if (!_tapping || Game.Input.TouchCount > 0)
            return;
        _tapping = false;
        SoundFXHelper.Play("MessageTap");
        OnPressMessageText();
    }

    private void ShowMessage()
    {
        _messageText.Object.Get<HyphenationJpn>()!.SetText(_param.messages.ElementAtOrDefault(messageIndex));
        OnChanged(messageIndex);
    }
}
