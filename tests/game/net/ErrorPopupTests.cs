using System.IO.Compression;
using MsgPack;
using Orvane.Users;

namespace Orvane.Tests;

/// <summary>The popups for network errors, and what their buttons do.</summary>
public sealed class ErrorPopupTests : IDisposable
{
    private readonly TestGame _test = TestScreens.Start();

    [Fact]
    public void A_synchronisation_stops_at_an_unreadable_response_and_is_repeated()
    {
        _test.SignUp();
        AppNet.Synchronize();
        _test.RunUntil(() => GameData.Instance.Player.Id.Length > 0);
        var (units, ships) = (GameData.Instance.Parties.Count, GameData.Instance.Ships.Count);

        // Corrupt the seventh response of the next reply.
        var isHome = false;
        _test.Game.Web.Transport = new CorruptingTransport(_test.Game.Web.Transport, responseIndex: 6);
        Net.Instance.Next(() => isHome = true);
        AppNet.Synchronize();
        _test.RunUntil(() => _test.Shows("通信に失敗しました"));
        Assert.Equal((units, ships, false), (GameData.Instance.Parties.Count, GameData.Instance.Ships.Count, isHome));

        _test.Step(30);
        _test.Tap("YesBtn");
        _test.RunUntil(() => isHome);
        Assert.Equal((units, ships), (GameData.Instance.Parties.Count, GameData.Instance.Ships.Count));
    }

    [Fact]
    public void A_ban_is_shown_until_a_request_succeeds_again()
    {
        _test.SignUp();
        GameData.Instance.Save();
        var transport = _test.Game.Web.Transport;
        _test.Game.Web.Transport = new FakeServer { Respond = _ => FakeServer.Reply([], status: 400) };
        AccountData.Instance.secret = "";
        Net.Instance.AddRequest(new PingRequest()).Request(Net.RequestingLevel.Should);
        _test.Step(5);
        Assert.Equal(BanStatus.Full, GameData.Instance.BanStatus);
        Frameworks.Controller.Create<SecondController>();
        _test.RunUntil(() => _test.Shows("アカウント停止"));

        _test.Game.Web.Transport = new FakeServer();
        Net.Instance.Request(Net.RequestingLevel.Should);
        _test.Step(5);
        Assert.Equal(BanStatus.None, GameData.Instance.BanStatus);
        _test.Game.Web.Transport = transport;
    }

    [Fact]
    public void Resetting_after_a_signature_error_starts_a_new_player()
    {
        _test.SignUp();
        GameData.Instance.Player.Name = "タマ";
        GameData.Instance.Save();
        var before = AccountData.Instance.clientId;
        _test.Server.Faults.RefuseSignature();
        Net.Instance.AddRequest(new PingRequest()).Request(Net.RequestingLevel.Must);
        _test.RunUntil(() => _test.Shows("端末の認証に失敗しました"));
        _test.Step(30);
        _test.Tap("YesBtn");
        _test.Step(5);

        _test.Restart();
        Assert.Equal((false, ""), (AccountData.Instance.Exists(), GameData.Instance.Player.Name));
        Assert.NotEqual(before, AccountData.Instance.clientId);
        _test.SignUp();
    }

    [Fact]
    public void After_three_failures_the_player_can_email_support()
    {
        var device = new RecordingDevice();
        _test.Game.Device = device;
        _test.Game.Web.Transport = new FakeServer { Respond = _ => WebReply.NoConnection("") };
        Net.Instance.AddRequest(new PingRequest()).Request(Net.RequestingLevel.Must, isRetryLimited: true);
        for (var i = 0; i < 3; i++)
        {
            _test.RunUntil(() => _test.Shows("通信に失敗しました。"));
            _test.Step(30);
            _test.Tap("YesBtn");
        }
        _test.RunUntil(() => _test.Shows("3回連続で通信に失敗しました"));
        _test.Step(30);
        _test.Tap("YesBtn");
        Assert.StartsWith("mailto:", device.Opened!.AbsoluteUri);
        Assert.Contains($"デバイス：{SystemInfo.DeviceUniqueIdentifier}", Uri.UnescapeDataString(device.Opened.Query));
    }

    public void Dispose() => _test.Dispose();

    private sealed class RecordingDevice : IDevice
    {
        public Uri? Opened { get; private set; }

        public void OpenLink(Uri address) => Opened = address;
    }

    /// <summary>Corrupts one response of the next reply.</summary>
    private sealed class CorruptingTransport(IHttpTransport transport, int responseIndex) : IHttpTransport
    {
        private bool _isDone;

        public bool IsConnected => true;

        public WebReply Send(WebRequest request, CancellationToken aborted)
        {
            var reply = transport.Send(request, aborted);
            if (_isDone)
                return reply;
            _isDone = true;
            using var inflating = new DeflateStream(new MemoryStream(CipherUtil.DecryptAES256CBC(reply.Body)), CompressionMode.Decompress);
            using var inflated = new MemoryStream();
            inflating.CopyTo(inflated);
            var answers = ((List<object?>)Serializer.UnpackDictionary(inflated.ToArray())["ok"]!).Cast<string>().ToArray();
            answers[responseIndex] = answers[responseIndex][1..];
            return FakeServer.Reply(answers);
        }
    }
}
