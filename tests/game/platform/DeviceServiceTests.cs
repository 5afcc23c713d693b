namespace Orvane.Tests;

public sealed class DeviceServiceTests
{
    [Fact]
    public void Reminders_follow_the_option_and_appear_in_the_ticker_when_due()
    {
        using var test = StartAt.Home();
        var push = PushNotification.Instance;
        push.CancelAll();
        push.Set(LocalNotificationType.RecoverAp, "満タン", delaySeconds: 5);
        push.Disable();
        Assert.Empty(test.Device.Notifications.Pending);
        Assert.False(test.Device.RemotePush.IsReceivable);

        GameData.Instance.UserGameOption.notificationIsOn = false;
        push.Set(LocalNotificationType.DailyMission, "ミッション", delaySeconds: 5);
        push.Enable();
        Assert.Equal(("ミルフィオ", "満タン"), test.Device.Notifications.Pending.Select(due => (due.Title, due.Message)).Single());
        Assert.True(test.Device.RemotePush.IsReceivable);
        test.Run(3);
        Assert.False(test.Shows("満タン"));
        test.RunUntil(() => test.Shows("満タン"));
    }

    [Fact]
    public void New_daily_missions_are_announced_a_day_later()
    {
        using var test = StartAt.Home();
        GameData.Instance.Player.IncrementDailyMission();
        var reminder = test.Device.Notifications.Pending.Single(due => due.Message == GameText.Instance.dailyMission);
        Assert.Equal(test.Game.Time.Date.AddDays(1), reminder.Due);
    }

    [Fact]
    public void AP_spent_while_reminders_are_off_withdraws_the_old_reminder()
    {
        using var test = StartAt.Home();
        var stamina = GameData.Instance.Player.Stamina;
        stamina.Value = stamina.MaxValue - 1;
        string[] Messages() => [.. test.Device.Notifications.Pending.Select(due => due.Message)];
        Assert.Contains(GameText.Instance.recoverAP, Messages());

        GameData.Instance.UserGameOption.notificationIsOn = false;
        PushNotification.Instance.Disable();
        stamina.Value = 0;
        GameData.Instance.UserGameOption.notificationIsOn = true;
        PushNotification.Instance.Enable();
        Assert.DoesNotContain(GameText.Instance.recoverAP, Messages());
    }

    [Fact]
    public void A_linked_account_is_recovered_on_a_new_device_and_its_achievements_are_reported()
    {
        using var old = StartAt.Home();
        Link(old, "neko");
        old.RunUntil(() => old.Shows("と接続しました"));
        Assert.Equal(["tutorial", "world1"], old.Device.GamesService.Progress.Keys);

        using var fresh = TestGame.Start(beside: old);
        fresh.Device.GamesService.Account = "neko";
        fresh.WaitForTitle();
        Assert.Equal(("ミナト", false), (GameData.Instance.Player.Name, GameData.Instance.FirstViewEnable));
        Assert.Single(fresh.Server.Players);
    }

    [Fact]
    public void The_id_of_a_linked_player_does_not_open_the_account_without_its_token()
    {
        using var victim = StartAt.Home();
        Link(victim, "neko");
        victim.RunUntil(() => victim.Shows("と接続しました"));

        using var thief = TestGame.Start(beside: victim);
        thief.Device.GamesService.Player = new GamesIdentity("neko", "token:inu");
        thief.WaitForTitle();
        Assert.Equal("ねこずき", GameData.Instance.Player.Name);
    }

    [Theory]
    [InlineData("YesBtn", "と接続しました", false)]
    [InlineData("NoBtn", "を接続解除しました", true)]
    public void Linking_an_id_that_another_account_uses_asks_first(string answer, string outcome, bool isDisconnected)
    {
        using var other = StartAt.Home();
        Link(other, "neko");
        other.RunUntil(() => other.Shows("と接続しました"));

        using var test = TestGame.Start(player: "twenty-units", beside: other);
        test.WaitForTitle();
        test.TapToStart();
        Link(test, "neko");
        test.RunUntil(() => test.Shows("変更されています"));
        test.Run(1);
        test.Tap(answer);
        test.RunUntil(() => test.Shows(outcome));
        Assert.Equal(isDisconnected, GameSocial.Instance.IsDisconnected);
        Assert.Equal([isDisconnected, !isDisconnected], test.Server.Players.Select(player => player.PlatformUserId is not null));
    }

    [Fact]
    public void A_sign_in_that_never_answers_ends_in_a_dialog()
    {
        using var test = TestGame.Start();
        test.Device.GamesService.Hangs = true;
        test.RunUntil(() => test.Shows("に接続できません"), frames: 40 * 60);
    }

    [Fact]
    public void A_broadcast_halves_AP_and_is_paused_before_private_screens()
    {
        using var test = StartAt.Home(date: new DateTime(2026, 4, 21, 9, 0, 0, DateTimeKind.Local));
        var chapter = Asset.Load<ChapterForm>(1)!;
        test.Device.Streaming.IsSupported = test.Device.Streaming.ViewsFail = true;
        TapAndWait(test, "MenuTab", "NicoNicoBtn");
        Assert.True(test.Shows("現在ご利用することができません"));
        Assert.False(chapter.IsHalfAP);

        test.Device.Streaming.ViewsFail = false;
        TapAndWait(test, "OkCloseBtn", "NicoNicoBtn");
        Assert.True(test.Shows("設定/終了"));
        Assert.True(chapter.IsHalfAP);

        TapAndWait(test, "TitleBtn", "NoBtn");
        Assert.True(NicoNicoManager.IsActive);
        TapAndWait(test, "TitleBtn", "YesBtn");
        Assert.False(NicoNicoManager.IsActive);
        test.WaitForTitle();
    }

    [Fact]
    public void The_install_and_milestones_reach_the_ad_tracker()
    {
        using var test = StartAt.Title("two-worlds");
        AdTrackManager.Instance.TracEventWithParam(AdTrackManager.EventType.Rankup, "rank", 12);
        Assert.Equal(["default", "rank=12", $"8888 {GameData.Instance.Player.Id}"], test.Device.AdTracker.Calls);
    }

    [Theory]
    [InlineData("")]
    [InlineData("not base64!")]
    [InlineData("AAAAAAAAAAAAAAAAAAAAAA")]
    public void A_transfer_with_a_damaged_secret_leaves_the_account_unchanged(string secret)
    {
        using var test = StartAt.Title("two-worlds");
        var account = AccountData.Instance;
        var before = (account.clientId, account.secret);
        Assert.False(account.TryTakeOver("new-client", secret));
        Assert.Equal(before, (account.clientId, account.secret));
    }

    [Fact]
    public void A_transfer_drops_the_former_draw_and_logs_no_code_password_or_secret()
    {
        const string password = "nekoneko22";
        var log = new List<string>();
        using var old = StartAt.Home();
        old.Game.Log.Written += (_, message) => log.Add(message);
        var (code, oldSecret) = ("", AccountData.Instance.secret);
        Net.Instance.AddRequest(new TakeOvers.UpdateRequest(password))
            .AddRequest(new TakeOvers.FindRequest(), response => code = response.migrationCode).Request(Net.RequestingLevel.Must);
        old.RunUntil(() => code.Length > 0);

        using var test = TestGame.Start(player: "twenty-units", beside: old);
        test.Game.Log.Written += (_, message) => log.Add(message);
        test.WaitForTitle();
        GachaResultData.Instance.SavePending(new Gacha(20));
        TapAndWait(test, "TakeOverBtn", "Code");
        test.Act(test.Hand.Type(code));
        TapAndWait(test, "Password");
        test.Act(test.Hand.Type(password));
        test.Server.Faults.CorruptReply("/take_overs/execute.mpac");
        TapAndWait(test, "ExecuteBtn", "YesBtn");
        Assert.True(test.Shows("引き継ぎを完了しました"));

        string[] secrets = [code, password, oldSecret, AccountData.Instance.secret];
        Assert.NotEmpty(log);
        Assert.DoesNotContain(log, line => secrets.Any(line.Contains));
        test.Restart();
        Assert.False(GachaResultData.Instance.Exists());
    }

    [Fact]
    public void Sound_and_power_options_take_effect_at_once()
    {
        using var test = StartAt.Home();
        TapAndWait(test, "MenuTab", "OptionBtn");
        Assert.True(IsMusicAudible());
        Assert.Equal((1, true), (SoundFXHelper.Play("Tap")!.Volume, TapEffect.Instance!.IsEnabled));
        Assert.Equal(1, SoundCVHelper.Play("basic1")!.Volume);

        TapAndWait(test, "BgmToggle", "SoundToggle", "VoiceToggle", "EcoToggle");
        Assert.False(IsMusicAudible());
        Assert.Equal((0, false), (SoundFXHelper.Play("Tap")!.Volume, TapEffect.Instance!.IsEnabled));
        Assert.Equal(0, SoundCVHelper.Play("basic1")!.Volume);

        TapAndWait(test, "BgmToggle");
        Assert.True(IsMusicAudible());
        Assert.Equal(0, SoundFXHelper.Play("Tap")!.Volume);

        static bool IsMusicAudible() =>
            MusicManager.Instance.Object.AllInChildren<AudioSource>().Any(source => source is { IsPlaying: true, Volume: > 0 });
    }

    private static void Link(TestGame test, string account)
    {
        test.Device.GamesService.Account = account;
        TapAndWait(test, "MenuTab", "OptionBtn", "GameSocialToggle");
    }

    private static void TapAndWait(TestGame test, params string[] buttons)
    {
        foreach (var button in buttons)
        {
            test.Tap(button);
            test.Run(1);
        }
    }
}
