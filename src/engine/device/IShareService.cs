namespace Orvane.Engine;

/// <summary>Passes a post to whatever the platform offers for sharing.</summary>
public interface IShareService
{
    /// <param name="done">Called exactly once, possibly before this method returns.</param>
    void Share(SharedPost post, Action<ShareResult> done);
}

/// <param name="Link">A web address, or an empty string.</param>
/// <param name="PicturePath">The path of a PNG file, or an empty string.</param>
public sealed record SharedPost(string Text, string Link = "", string PicturePath = "");

/// <param name="SavedPicture">With <see cref="ShareStatus.Copied"/>: where the picture was saved for the player, or null.</param>
public sealed record ShareResult(ShareStatus Status, string? SavedPicture = null);

public enum ShareStatus
{
    Failed,
    /// <summary>The platform has published the post.</summary>
    Posted,
    /// <summary>Text and link are on the clipboard, for the player to paste.</summary>
    Copied,
    /// <summary>The platform cannot share. The caller may open a web page instead.</summary>
    NotImplemented,
}
