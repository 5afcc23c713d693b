/*
 * Runs the client against a real GameServer through HttpTransport, from sign-up and
 * synchronisation to the two ways a plain request can fail.
 */
using System.Text.Json;
using Orvane.Nets;
using Orvane.Server;

namespace Orvane.Tests;

/// <summary>The protocol over real HTTP on the loopback address.</summary>
public sealed class NetworkTests
{
    [Fact]
    public void Sign_up_and_synchronisation_work_over_HTTP()
    {
        using var test = TestGame.Empty();
        var keys = ServerKeys.Create();
        using var server = new GameServer(new ServerOptions { Keys = keys });
        // Port 0 lets the system pick a free port, so server.Address must be read only after the
        // host has started.
        using var host = WebHost.Start(server, new Uri("http://127.0.0.1:0"));
        using var transport = new HttpTransport(server.Address);
        test.Game.Web.Transport = transport;
        Config.Connect(server.Address, JsonSerializer.Serialize(keys));

        test.SignUp();
        AppNet.Synchronize();
        test.RunUntil(() => GameData.Instance.Player.Id.Length > 0);
        Assert.Equal(server.Players.Single().User.Id, GameData.Instance.Player.Id);
        Assert.True(ServerTime.Instance.IsValid);

        var malformed = test.Game.Web.Post(new Uri(server.Address, "/users/ping.mpac"), [1, 2, 3]);
        test.Step();
        Assert.Equal(500, malformed.Reply!.Status);
        host.Dispose();
        // With the host gone there is no HTTP answer at all, which shows as status 0, unlike the
        // 500 for unreadable bytes.
        var refused = test.Game.Web.Get(server.Address);
        test.Step();
        Assert.Equal(0, refused.Reply!.Status);
    }
}
