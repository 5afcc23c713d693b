using System.IO.Compression;
using System.Text.Json;
using MsgPack;
using Orvane.Desktop;
using Orvane.Server;
using Orvane.Users;

namespace Orvane.Tests;

/// <summary>The popups for network errors, and what their buttons do.</summary>
public sealed class ErrorPopupTests : IDisposable
{
    private readonly TestGame _test = TestScreens.Start();

    [Fact]
    public void A_synchronisation_stops_at_an_unreadable_response_and_is_finished_by_the_retry()
    {
        _test.SignUp();

        // Units come before the decks, which are the seventh response; ships and the profile come after them.
        var isDone = false;
        var data = GameData.Instance;
        _test.Game.Web.Transport = new CorruptingTransport(_test.Game.Web.Transport, responseIndex: 6);
        Net.Instance.Next(() => isDone = true);
        AppNet.Synchronize();
        _test.RunUntil(() => _test.Shows("通信に失敗しました"));
        Assert.Equal((6, 0, "", false), (data.Parties.Count, data.Ships.Count, data.Player.Id, isDone));

        _test.Step(30);
        _test.Tap("YesBtn");
        _test.RunUntil(() => isDone);
        Assert.Equal((6, 1, _test.Server.Players.Single().User.Id), (data.Parties.Count, data.Ships.Count, data.Player.Id));
    }

    [Theory]
    [InlineData(500, "だめ", "キャンセル 再接続する")]
    [InlineData(502, "だめ", "タイトルへ 再接続する")]
    [InlineData(502, "だめ,cancel", "キャンセル")]
    public void The_buttons_of_a_server_error_depend_on_its_status_and_option(int status, string message, string buttons)
    {
        _test.Game.Web.Transport = new FakeServer { Respond = _ => FakeServer.Reply([], status, message) };
        Net.Instance.AddRequest(new PingRequest()).Request(Net.RequestingLevel.Must);
        _test.RunUntil(() => _test.Shows("だめ"));
        _test.Step(30);
        Assert.Equal(buttons.Split(' '), _test.Hand.Texts().Where(text => text is "キャンセル" or "タイトルへ" or "再接続する").Order());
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
        _test.RunUntil(() => _test.Shows("初めから開始しますか"));
        Assert.Equal("タマ", GameData.Instance.Player.Name);
        _test.Step(30);
        _test.Tap("YesBtn");
        _test.Step(5);

        _test.Restart();
        Assert.Equal((false, ""), (AccountData.Instance.Exists(), GameData.Instance.Player.Name));
        Assert.NotEqual(before, AccountData.Instance.clientId);
        _test.SignUp();
    }

    [Fact]
    public void Keys_of_another_server_are_not_reported_as_a_bad_connection()
    {
        Nets.Config.Connect(new Uri(Net.Host), JsonSerializer.Serialize(ServerKeys.Create()));
        Net.Instance.AddRequest(new PingRequest()).Request(Net.RequestingLevel.Must);
        _test.RunUntil(() => _test.Shows("鍵ファイル"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Better_reception_is_advised_only_for_a_server_on_another_machine(bool isHosted)
    {
        Nets.Config.Load().HostedServer = isHosted ? new HostedServer(() => _test.Server) : null;
        _test.Game.Web.Transport = new FakeServer { Respond = _ => WebReply.NoConnection("") };
        Net.Instance.AddRequest(new PingRequest()).Request(Net.RequestingLevel.Must);
        _test.RunUntil(() => _test.Shows("通信に失敗しました"));
        Assert.Equal(!isHosted, _test.Shows("電波"));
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
        _test.RunUntil(() => _test.Shows("リンクを開けませんでした"));
        _test.Act(_test.Hand.Back());
        _test.RunUntil(() => !_test.Shows("リンクを開けませんでした"));
        Assert.True(_test.Shows("タイトルへ戻ります"));
    }

    [Fact]
    public void Going_to_the_title_does_not_open_the_error_again()
    {
        _test.Game.Web.Transport = new FakeServer { Respond = _ => WebReply.NoConnection("") };
        Net.Instance.AddRequest(new PingRequest()).Request(Net.RequestingLevel.Must);
        _test.RunUntil(() => _test.Shows("通信に失敗しました。"));
        _test.Step(30);
        var opened = new List<string>();
        _test.Game.Log.Written += (_, message) => opened.Add(message);
        _test.Tap("NoBtn");
        _test.Step(3);
        Assert.Equal(["Opened Main"], opened);
    }

    public void Dispose() => _test.Dispose();

    private sealed class RecordingDevice : IDevice
    {
        public Uri? Opened { get; private set; }

        public bool OpenLink(Uri address)
        {
            Opened = address;
            return false;
        }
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
