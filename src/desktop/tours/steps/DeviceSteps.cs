using Orvane.Engine;
using Orvane.Rooms;

namespace Orvane.Desktop;

/// <summary>Steps for the player's simulated device: clipboard, links, sharing, location and the room connection.</summary>
internal static class DeviceSteps
{
    [Step("clipboard")]
    private static void SetClipboard(TourPlayer player, string text) => player.Device.Clipboard.Text = text;

    /// <summary>Hands a link to the game, as if the player had opened it in another program.</summary>
    [Step("link")]
    private static void ReceiveLink(TourPlayer player, string link) => player.Device.IncomingLinks.Add(link);

    [Step("sharing")]
    private static void SetShareOutcome(TourPlayer player, ShareStatus status) => player.Device.Sharing.Status = status;

    [Step("location")]
    private static void SetLocationStatus(TourPlayer player, LocationStatus status) => player.Device.Location.StatusWhenStarted = status;

    /// <summary>Closes the room connection under the game. Both ends notice at once, and a new connection succeeds.</summary>
    [Step("connection drop", Settles = true)]
    private static void DropConnection(TourPlayer player) => RoomTransport().Close();

    /// <summary>Loses all further room traffic, so that both ends have to notice the silence.</summary>
    [Step("connection cut", Settles = true)]
    private static void CutConnection(TourPlayer player) => RoomTransport().IsCut = true;

    [Step("expect clipboard", Settles = true)]
    private static void ExpectClipboard(TourPlayer player, string text) => Check("The clipboard", player.Device.Clipboard.Text, text);

    [Step("expect link", Settles = true)]
    private static void ExpectLink(TourPlayer player, string text) =>
        Check("The last opened link", player.Device.OpenedLinks.LastOrDefault()?.ToString(), text);

    [Step("expect shared", Settles = true)]
    private static void ExpectShared(TourPlayer player, string text) =>
        Check("The last shared post", player.Device.Sharing.Posts.LastOrDefault() is { } post ? $"{post.Text} {post.Link}" : null, text);

    [Step("let clipboard", Settles = true)]
    private static void LetClipboard(TourPlayer player, string variable) =>
        player.Tour.Variables[variable] = player.Device.Clipboard.Text ?? throw new TourException("The clipboard is empty.");

    [Step("let shared", Settles = true)]
    private static void LetSharedLink(TourPlayer player, string variable) =>
        player.Tour.Variables[variable] = player.Device.Sharing.Posts.LastOrDefault()?.Link
            ?? throw new TourException("Nothing was shared.");

    private static InProcessNetwork.Transport RoomTransport() =>
        Netplay.Client.Transport as InProcessNetwork.Transport
        ?? throw new TourException("The player has no room connection to the tour's own server.");

    private static void Check(string subject, string? actual, string expected)
    {
        if (actual?.Contains(expected, StringComparison.Ordinal) != true)
            throw new TourException($"{subject} does not contain \"{expected}\": {actual ?? "there is none"}");
    }
}
