/*
 * Drives the menu around the home screen in a running test game: header, footer, tabs, and the
 * tickers for notices and completed missions. Each test starts at home, presses a button or fills
 * a queue, runs game time and then looks at what is shown. The queues and controllers are reached
 * through static members, so the tests pass no ticker around but talk to the game just started.
 * Times add up over a test's Run calls, so changing one moves the checks after it.
 */
namespace Orvane.Tests;

public sealed class MenuTests
{
    [Fact]
    public void The_header_shows_name_rank_AP_and_currencies()
    {
        using var test = StartAt.Home();
        // The countdown's last digit is left out because it changes while the game runs.
        foreach (var text in new[] { "ミナト", "128,400", "350", "48/60", "回復まで　あと 02:5", "あと713" })
            Assert.True(test.Shows(text), text);
        Assert.Equal(["digits/digits_white_2", "digits/digits_white_1"], Digits());
        // The bar shows the same ratio as the text: 48 / 60 = 0.8.
        Assert.Equal(0.8f, Bar().Fill, 3);

        // Recovery adds 60 to the 48, giving 108/60. The bar must stop at 1 although the ratio is
        // 1.8, and it must glide there: the first check after it leaves 0.8 still finds it below
        // 0.9, which a jump to 1 would fail.
        GameData.Instance.Player.Stamina.FullRecovery();
        test.RunUntil(() => Bar().Fill > 0.8f);
        Assert.InRange(Bar().Fill, 0.8f, 0.9f);
        test.Run(1);
        Assert.Equal(1, Bar().Fill);
        Assert.True(test.Shows("108/60"));
        Assert.False(test.Shows("回復まで"));

        Picture Bar() => test.Hand.Find("ApGauge").Children[0].Get<Picture>()!;
        IEnumerable<string> Digits() =>
            test.Hand.Find("Digits").Children.Where(digit => digit.IsActive).Select(digit => digit.Get<Picture>()!.Sprite!.Name).Reverse();
    }

    [Fact]
    public void A_tab_opens_its_screen_once_and_the_back_key_leads_home()
    {
        using var test = StartAt.Home();
        // Both presses come before the game runs on, so the second arrives before the first has
        // had time to show its screen.
        test.Hand.Find("UnitTab").Get<Button>()!.Press.Invoke();
        test.Hand.Find("UnitTab").Get<Button>()!.Press.Invoke();
        test.Run(1);
        Assert.True(test.Shows("チーム1") && test.Hand.Exists("HomeTab"));
        Assert.Single(test.Game.Scene.Root.AllInChildren<PartyTopController>());
        test.Back();
        test.Run(1);
        Assert.IsType<HomeController>(PrefabControllerActivator.SharedInstance.CurrentRootController);
    }

    [Fact]
    public void A_restart_does_not_duplicate_header_footer_or_tickers()
    {
        using var test = StartAt.Home();
        for (var i = 0; i < 2; i++)
        {
            AppController.RestartApplication(cacheClear: false);
            test.WaitForTitle();
            test.TapToStart();
        }
        var canvas = MenuController.Menu!.Object.Find("_parent")!;
        // The whole list is compared, so a piece left over from either restart, or a changed
        // order, fails here.
        Assert.Equal(["Header", "Footer", "Ticker", "MissionTicker"], canvas.Children.Select(piece => piece.Name));

        MenuController.Menu.Clear();
        Assert.Empty(canvas.Children);
    }

    [Fact]
    public void Notices_are_shown_in_order_once_no_popup_is_open()
    {
        using var test = StartAt.Home();
        DialogHelper.CreateDialog("題", "文");
        test.Run(0.5);
        InfoQueue.SharedInstance.Text.Enqueue("一つめ");
        InfoQueue.SharedInstance.Text.Enqueue("二つめ");
        // Three seconds would be enough to show the first notice, so its absence means that the
        // open dialog holds the queue back.
        test.Run(3);
        Assert.False(test.Shows("一つめ"));
        test.Back();
        test.Run(1.5);
        Assert.True(test.Shows("一つめ"));
        test.Run(4);
        Assert.True(test.Shows("二つめ"));
        test.Run(4);
        Assert.False(test.Shows("二つめ"));
    }

    [Fact]
    public void Copying_again_while_the_notice_is_shown_does_not_prolong_it()
    {
        using var test = StartAt.Home();
        ClipboardHelper.Copy("1");
        test.Run(2);
        Assert.True(test.Shows("コピーしました"));
        // This copy comes two seconds into the first notice. Six seconds after the first copy
        // nothing may be shown, so the second copy neither extends the notice nor queues another.
        // The third copy proves that a later one is announced again.
        ClipboardHelper.Copy("2");
        test.Run(4);
        Assert.False(test.Shows("コピーしました"));
        ClipboardHelper.Copy("3");
        test.Run(2);
        Assert.True(test.Shows("コピーしました"));
    }

    [Fact]
    public void Missions_are_announced_one_after_another_with_their_rewards()
    {
        using var test = StartAt.Home();
        MissionTickerQueue.SharedInstance.Missions.Enqueue(FakeMission("島を歩く", MissionCategory.Enemy, ResourceType.NormalCoin, 0, 300));
        MissionTickerQueue.SharedInstance.Missions.Enqueue(FakeMission("よく寝る", MissionCategory.Gacha, ResourceType.Party, 7, 1));
        test.Run(2);
        Assert.True(test.Shows("島を歩く") && test.Shows("コイン×300"));
        test.Run(4);
        Assert.True(test.Shows("よく寝る"));
        // A reward with a count of 1 is shown without a count. The check also proves that the
        // first mission's "×300" is gone.
        Assert.False(test.Shows("×"));
        test.Run(5);
        Assert.False(test.Shows("よく寝る"));
    }

    [Fact]
    public void A_notice_never_covers_a_completed_mission()
    {
        using var test = StartAt.Home();
        InfoQueue.SharedInstance.Text.Enqueue("一つめ");
        MissionTickerQueue.SharedInstance.Missions.Enqueue(FakeMission("島を歩く", MissionCategory.Enemy, ResourceType.NormalCoin, 0, 300));
        // Each pair tells whether the notice and the mission were visible in one of 60 samples
        // over 15 seconds. Since false sorts before true, the expected list is neither, mission
        // alone, notice alone; a sample with both would add (true, true) and fail.
        var seen = new HashSet<(bool, bool)>();
        for (var i = 0; i < 60; i++)
        {
            test.Run(0.25);
            seen.Add((test.Shows("一つめ"), test.Shows("島を歩く")));
        }
        Assert.Equal([(false, false), (false, true), (true, false)], seen.Order());
    }

    [Fact]
    public void A_mission_is_announced_without_its_icon_if_the_download_hangs()
    {
        using var test = StartAt.Home();
        // The transport and the loader are switched before the mission is queued, so its icon has
        // to be fetched over the hanging connection.
        test.Game.Web.Transport = new HangingTransport();
        Asset.Config.server = "http://assets.example";
        Asset.ChangeLoader(Assets.Config.AssetType.AssetBundle);
        MissionTickerQueue.SharedInstance.Missions.Enqueue(
            FakeMission("島を歩く", MissionCategory.Quest, ResourceType.EvolutiveItem, 1, 2));
        // The ticker waits for the icon at first: nothing after 5 seconds, but the mission without
        // its icon by 7.
        test.Run(5);
        Assert.False(test.Shows("島を歩く"));
        test.Run(2);
        Assert.True(test.Shows("島を歩く"));
    }

    /// <summary>
    /// Claims to be connected and answers with success, but with a delay that never runs out, so a
    /// caller has to give up by its own time limit.
    /// </summary>
    private sealed class HangingTransport : IHttpTransport
    {
        public bool IsConnected => true;

        public WebReply Send(WebRequest request, CancellationToken aborted) => new(200, []) { Delay = TimeSpan.MaxValue };
    }

    /// <summary>
    /// Builds a mission from named fields, with enum values stored as their numbers. The missions
    /// share one id, so a test that queues two of them also relies on the ticker not merging equal
    /// ids.
    /// </summary>
    private static LimitedMission FakeMission(string title, MissionCategory category, ResourceType reward, int id, int count) => new(new()
    {
        ["limited_mission_id"] = 1,
        ["received_at"] = 0,
        ["updated_at"] = 0,
        ["achieved_count"] = 1,
        ["ended_at"] = int.MaxValue,
        ["title"] = title,
        ["mission_category"] = (int)category,
        ["reward_type"] = (int)reward,
        ["reward_id"] = id,
        ["reward_count"] = count,
    });
}
