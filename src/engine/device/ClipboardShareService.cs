namespace Orvane.Engine;

/// <summary>Sharing for platforms without a share sheet: copies text and link, and saves the picture where the player finds it.</summary>
public sealed class ClipboardShareService(IClipboard clipboard, string pictureFolder) : IShareService
{
    public void Share(SharedPost post, Action<ShareResult> done) => done(Share(post));

    private ShareResult Share(SharedPost post)
    {
        var text = (post.Text.Contains(post.Link, StringComparison.Ordinal) ? post.Text : $"{post.Text}\n{post.Link}").TrimStart();
        try
        {
            return clipboard.SetText(text)
                ? new ShareResult(ShareStatus.Copied, post.PicturePath.Length == 0 ? null : Save(post.PicturePath))
                : new ShareResult(ShareStatus.Failed);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return new ShareResult(ShareStatus.Failed);
        }
    }

    /// <summary>Copies the picture under the first free name.</summary>
    private string Save(string picture)
    {
        Directory.CreateDirectory(pictureFolder);
        var name = Path.GetFileNameWithoutExtension(picture);
        var copy = Enumerable.Range(1, int.MaxValue)
            .Select(number => Path.Combine(pictureFolder, $"{name}-{number}.png"))
            .First(path => !File.Exists(path));
        File.Copy(picture, copy);
        return copy;
    }
}
