namespace Orvane;

/// <summary>Shares a post through the device and, where the platform shows nothing itself, tells the player the outcome.</summary>
public static class ShareHelper
{
    private const string Title = "シェア";

    public static void Share(SharedPost post, Action<ShareStatus>? done = null) =>
        Game.Current.Device.Sharing.Share(post, result =>
        {
            if (MessageFor(post, result) is { } message)
                MessageDialogController.Create(new MessageDialogParameter(Title, message));
            done?.Invoke(result.Status);
        });

    private static string? MessageFor(SharedPost post, ShareResult result)
    {
        var copied = $"{(post.Link.Length > 0 ? "メッセージとリンク" : "メッセージ")}をコピーしました。\n貼り付けてシェアしてください。";
        return result switch
        {
            { Status: ShareStatus.Copied, SavedPicture: { } picture } => $"{copied}\n\n画像の保存先\n{picture}",
            { Status: ShareStatus.Copied } => copied,
            { Status: ShareStatus.Failed } => "シェアできませんでした。",
            _ => null,
        };
    }
}
