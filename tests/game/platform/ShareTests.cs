namespace Orvane.Tests;

public sealed class ShareTests
{
    [Theory]
    [InlineData(ShareStatus.Copied, "メッセージとリンクをコピーしました。")]
    [InlineData(ShareStatus.Copied, "profile.png")]
    [InlineData(ShareStatus.Failed, "シェアできませんでした。")]
    [InlineData(ShareStatus.Posted, null)]
    [InlineData(ShareStatus.NotImplemented, null)]
    public void A_dialog_reports_the_outcomes_that_the_platform_does_not_show(ShareStatus status, string? message)
    {
        using var test = TestGame.Start();
        test.RunUntil(() => test.Hand.Exists("TapToStart"));
        test.Device.Sharing.Status = status;
        var outcomes = new List<ShareStatus>();
        ShareHelper.Share(new SharedPost("ねこ", "http://a.example/", "profile.png"), outcomes.Add);
        test.Run(1);
        Assert.Equal([status], outcomes);
        Assert.Equal(message is not null, test.Shows(message ?? "シェア"));
    }
}
