/*
 * Checks device services that leave something behind: shared pictures in a folder and
 * notifications in the game's data. The tests look at what is stored, by decoding a saved file or
 * by opening a new schedule over the same data, as well as at the results returned.
 */
namespace Orvane.Tests;

public sealed class DeviceTests
{
    [Fact]
    public void Sharing_a_capture_copies_text_and_link_and_never_overwrites_an_earlier_picture()
    {
        using var test = TestGame.Empty();
        var sharing = new ClipboardShareService(test.Device.Clipboard, test.Game.Data.PathOf("pictures"));
        var results = new List<ShareResult>();
        var post = new SharedPost("ねこ", "http://a.example/");
        // Both captures ask for the same file name, so the second would replace the first if
        // sharing didn't number its copies.
        for (var i = 0; i < 2; i++)
            test.Device.ScreenCapture.Capture(test.Game, "me.png", path => sharing.Share(post with { PicturePath = path! }, results.Add));
        test.Step();
        Assert.Equal("ねこ\nhttp://a.example/", test.Device.Clipboard.Text);
        Assert.Equal(["me-1.png", "me-2.png"], results.Select(result => Path.GetFileName(result.SavedPicture)));
        Assert.Equal(640, SkiaSharp.SKBitmap.Decode(results[1].SavedPicture).Width);

        // Two separate failures, a picture that doesn't exist and a clipboard that refuses the
        // text, must both arrive as results, not as exceptions.
        sharing.Share(new("ねこ", PicturePath: test.Game.Data.PathOf("missing.png")), results.Add);
        test.Device.Clipboard.Fails = true;
        sharing.Share(new("ねこ"), results.Add);
        Assert.All(results[2..], result => Assert.Equal(ShareStatus.Failed, result.Status));
    }

    [Fact]
    public void Scheduled_notifications_survive_a_restart_and_fall_due_once()
    {
        using var test = TestGame.Empty();
        var now = test.Game.Time.Date;
        var schedule = new NotificationSchedule(test.Game.Data);
        schedule.Schedule(new(1, "", "replaced", now));
        // The same id replaces the earlier entry, so nothing is due at the present time any more.
        schedule.Schedule(new(1, "", "AP", now.AddHours(1)));
        schedule.Schedule(new(2, "", "cancelled", now));
        schedule.Cancel(2);

        // Each new schedule stands for a restart, since it knows only what the data holds. The
        // last one is empty because taking a notification also removes it from the data.
        Assert.Null(new NotificationSchedule(test.Game.Data).TakeDue(now));
        Assert.Equal("AP", new NotificationSchedule(test.Game.Data).TakeDue(now.AddHours(1))?.Message);
        Assert.Empty(new NotificationSchedule(test.Game.Data).Pending);
    }
}
