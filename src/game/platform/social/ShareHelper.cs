namespace Orvane;

/// <summary>Shares a post through the device and, where the platform shows nothing itself, tells the player the outcome.</summary>
public static class ShareHelper
{
    private const string Title = "シェア";
    private const int PathLineLength = 28;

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
            { Status: ShareStatus.Copied, SavedPicture: { } picture } => $"{copied}\n\n画像の保存先\n{BreakIntoLines(picture)}",
            { Status: ShareStatus.Copied } => copied,
            { Status: ShareStatus.Failed } => "シェアできませんでした。",
            _ => null,
        };
    }

    /// <summary>The dialog treats a path as one word, which it would not wrap.</summary>
    private static string BreakIntoLines(string path) => string.Join('\n', path.Chunk(PathLineLength).Select(line => new string(line)));
}
