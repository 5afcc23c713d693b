/*
 * Checks when the game's web exchanges complete, using simulated time. SlowTransport answers at
 * once but labels the reply with a delay, and it is up to the game to hold the reply back until
 * enough steps have run. The file test uses the game's data folder instead and needs no transport
 * of its own.
 */
namespace Orvane.Tests;

public sealed class WebTests
{
    [Fact]
    public void Responses_arrive_after_their_delay_and_never_after_an_abort()
    {
        using var test = TestGame.Empty();
        var transport = new SlowTransport();
        test.Game.Web.Transport = transport;
        var address = new Uri("http://sky.example/");
        var soon = test.Game.Web.Get(address);
        // Send copies the current Delay into its reply, so the value must be set before the Get it
        // is meant for.
        transport.Delay = TimeSpan.FromSeconds(2);
        var (late, aborted) = (test.Game.Web.Get(address), test.Game.Web.Get(address));
        transport.Delay = TimeSpan.MaxValue;
        var lost = test.Game.Web.Get(address);
        aborted.Abort();

        // Even a reply without delay must wait for the next step.
        Assert.False(soon.IsDone);
        test.Step();
        Assert.Equal([true, false, false, false], new[] { soon, late, aborted, lost }.Select(exchange => exchange.IsDone));
        test.Run(100);
        Assert.Equal([true, true, false, false], new[] { soon, late, aborted, lost }.Select(exchange => exchange.IsDone));
    }

    [Fact]
    public void A_file_URI_is_fetched_like_an_HTTP_URL()
    {
        using var test = TestGame.Empty();
        test.Game.Data.Write("page", [1, 2]);
        var file = test.Game.Web.Get(new Uri(test.Game.Data.PathOf("page")));
        var nothing = test.Game.Web.Get(new Uri(test.Game.Data.PathOf("nothing")));
        test.Step();
        // A missing file shows up as status 404 in a normal reply, not as an exception.
        Assert.Equal((200, 2, 404), (file.Reply!.Status, file.Reply.Body.Length, nothing.Reply!.Status));
    }

    private sealed class SlowTransport : IHttpTransport
    {
        public TimeSpan Delay { get; set; }
        public bool IsConnected => true;

        public WebReply Send(WebRequest request, CancellationToken aborted) => new(200, []) { Delay = Delay };
    }
}
