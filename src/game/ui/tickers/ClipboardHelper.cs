namespace Orvane.Commons;

public static class ClipboardHelper
{
    /// <summary>Copies a text and announces the outcome in the ticker.</summary>
    public static void Copy(string text) =>
        InfoQueue.SharedInstance.Text.Enqueue(Game.Current.Device.Clipboard.SetText(text) ? "コピーしました" : "コピーできませんでした");
}
