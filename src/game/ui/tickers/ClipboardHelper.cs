namespace Orvane.Commons;

public static class ClipboardHelper
{
    /// <summary>Copies a text and announces the outcome: in the ticker or, since that waits while a popup is open, in a dialog.</summary>
    public static void Copy(string text)
    {
        var outcome = Game.Current.Device.Clipboard.SetText(text) ? "コピーしました" : "コピーできませんでした";
        var notices = InfoQueue.SharedInstance.Text;
        if (PrefabControllerActivator.SharedInstance.ControllerStack.Count > 1)
            DialogHelper.CreateDialog("コピー", outcome);
        else if (!notices.Contains(outcome) && MenuController.Menu?.Ticker?.Shown != outcome)
            notices.Enqueue(outcome);
    }
}
