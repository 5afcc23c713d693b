using Orvane.Homes;

namespace Orvane.Tests;

public sealed class HomeTests
{
    [Fact]
    public void World_pages_show_name_and_stars_and_turn_by_button_or_drag()
    {
        using var test = StartAt.Home();
        Assert.Equal(["WORLD 1  rovivaro", "29/135"], Info(test));
        test.Tap("NextWorldBtn");
        test.Run(1);
        Assert.Equal(["WORLD 2  sanukasa", "2/135"], Info(test));
        Assert.False(test.Hand.Exists("NextWorldBtn"));

        test.Drag(new(200, 700), new(500, 700));
        test.Run(1);
        Assert.Equal("WORLD 1  rovivaro", Info(test)[0]);
    }

    [Fact]
    public void A_world_page_shrinks_and_fades_with_its_distance_from_the_centre()
    {
        using var test = StartAt.Home();
        var pages = test.Game.Scene.Root.AllInChildren<WorldPage>();
        Assert.Equal(1, pages[0].Object.LocalScale.X, 3);

        // The next island is about half the size and a third as opaque.
        Assert.Equal(0.55f, pages[1].Object.LocalScale.X, 2);
        Assert.Equal(0.34f, pages[1].Object.FindDescendant("World")!.Get<Picture>()!.Color.A, 2);
    }

    /// <summary>June 21, 2026 is a Sunday.</summary>
    [Theory]
    [InlineData(21, 7, "")]
    [InlineData(21, 13, "あと1日")]
    [InlineData(24, 9, "あと5日")]
    [InlineData(1, 3, "あと8日")]
    [InlineData(1, 10, "")]
    [InlineData(23, 17, "あと1日")]
    public void A_banner_shows_the_days_left_of_what_it_advertises(int day, int banner, string daysLeft)
    {
        using var test = StartAt.Home("middle", new DateTime(2026, 6, day, 10, 0, 0, DateTimeKind.Local));
        var panel = HomeBannerPanel.Create(Asset.Load<BannerForm>(banner)!, test.Game.Scene.Root, _ => { });
        Assert.Equal(daysLeft, panel.Object.FindDescendant("_daysLeft")!.Get<Text>()!.Content);
    }

    [Fact]
    public void Home_lowers_the_frame_rate_except_while_pages_turn()
    {
        using var test = StartAt.Home();
        Assert.Equal(30, test.Game.FrameRate.Target);
        test.Tap("NextWorldBtn");
        test.Run(0.1);
        Assert.Equal(60, test.Game.FrameRate.Target);
        test.Run(1.5);
        Assert.Equal(30, test.Game.FrameRate.Target);
    }

    /// <summary>Given the last visited quest type and world, and whether the screen's parameter names that world.</summary>
    [Theory]
    [InlineData(QuestType.Normal, 2, false, "WORLD 2  sanukasa")]
    [InlineData(QuestType.Normal, 0, false, "WORLD 1  rovivaro")]
    [InlineData(QuestType.WorldEvent, 71, false, "WORLD 2  sanukasa")]
    [InlineData(QuestType.WorldEvent, 72, true, "イベント  二つめ")]
    [InlineData(QuestType.Normal, 2, true, "WORLD 2  sanukasa")]
    public void Home_opens_on_the_last_visited_world(QuestType type, int world, bool isKnown, string expected)
    {
        using var test = OpenWithEvents(type, world, isKnown);
        Assert.Equal(expected, Info(test)[0]);
    }

    [Fact]
    public void Limited_events_are_listed_newest_first_before_permanent_worlds()
    {
        using var test = OpenWithEvents(QuestType.WorldEvent, 71, isKnown: true);
        var worlds = test.Game.Scene.Root.AllInChildren<WorldPage>().Select(page => page.Form.id);
        Assert.Equal([14001, 4001, 72, 71, 61, 2001, 2002, 3001], worlds);
    }

    [Fact]
    public void Tapping_a_world_opens_it_or_says_that_it_is_locked()
    {
        using var test = OpenWithEvents(QuestType.WorldEvent, 71, isKnown: true);
        var screens = PrefabControllerActivator.SharedInstance.ControllerStack;
        test.Tap("PrevWorldBtn");
        test.Run(1);
        test.Tap("World");
        test.RunUntil(() => test.Shows("クリア後に挑戦できます"));
        test.Back();
        test.RunUntil(() => screens.Peek() is HomeController);

        test.Tap("NextWorldBtn");
        test.Run(1);
        test.Tap("World");
        test.Run(0.5);
        Assert.IsNotType<HomeController>(screens.Peek());
    }

    [Fact]
    public void On_the_first_of_april_the_guide_sleeps()
    {
        using var test = StartAt.Home(date: new DateTime(2026, 4, 1, 23, 59, 30, DateTimeKind.Local));
        var guide = test.Game.Scene.Find<DrRezo>()!.Object.InChildren<FlipbookAnimation>()!;
        Assert.True(guide.IsPlay("sleep"));
        Assert.True(test.Hand.Exists("StoryBadge"));
        test.Run(45);
        Assert.True(guide.IsPlay("idle"));
        Assert.False(test.Hand.Exists("StoryBadge"));
    }

    [Fact]
    public void The_mission_badge_counts_rewards_of_limited_missions_too()
    {
        using var test = StartAt.Home();
        var missions = MissionData.Instance;
        missions.Missions.Existing.ToList().ForEach(mission => mission.SetReadMark());
        missions.LimitedMissions.Clear();
        var limited = TestMissions.AddLimited(MissionGroup.Continue, target: 1);
        limited.SetReadMark();
        var waiting = missions.Missions.ReceiptWaitCount();
        limited.Value = 1;
        test.Game.Scene.Find<Home>()!.SetBadge();
        var button = test.Game.Scene.Root.FindDescendant("MissionBtn")!;
        Assert.Contains($"{waiting + 1}", button.AllInChildren<Text>().Select(text => text.Content));
    }

    [Fact]
    public void Tapping_the_guide_plays_a_voice_and_a_motion_then_returns_to_idle()
    {
        using var test = StartAt.Home();
        var guide = test.Game.Scene.Find<DrRezo>()!.Object.InChildren<FlipbookAnimation>()!;
        test.Tap("Guide");
        Assert.False(guide.IsPlay("idle"));
        Assert.Contains(
            test.Game.Scene.Root.AllInChildren<AudioSource>(),
            sound => sound is { IsPlaying: true, Clip.Name: var name } && name.Contains("basic", StringComparison.Ordinal));
        test.Run(6);
        Assert.True(guide.IsPlay("idle"));
    }

    [Fact]
    public void Banners_appear_and_disappear_on_their_dates()
    {
        using var test = TestGame.Empty(date: new DateTime(2026, 4, 20, 9, 0, 0, DateTimeKind.Local));
        var (soon, later) = (test.Game.Time.Date.AddSeconds(5), test.Game.Time.Date.AddSeconds(9));
        test.Game.Library.Add(TestContent.Of(
            ("records/BannerForm.901.json", $$"""
                { "id": 901, "displayName": "もうすぐ", "orderNum": 0, "startDate": {{soon.ToBinary()}}, "endDate": {{later.ToBinary()}} }
                """),
            ("records/BannerForm.902.json", """{ "id": 902, "displayName": "電話だけ", "orderNum": 0, "deviceType": "PC" }""")));
        string[] today = ["三時までに帰ろう", "島のお祭り", "ねむれぬ島々", "みんなでポムランズ", "今週のおつとめ", "七日の小道", "AP半分の日"];
        Assert.Equal(today, Names());
        test.Run(6);
        Assert.Equal(["もうすぐ", .. today], Names());
        test.Run(4);
        Assert.Equal(today, Names());

        static IEnumerable<string> Names() => HomeBanner.Current.Select(banner => banner.displayName);
    }

    /// <summary>The name and the stars of the centred world.</summary>
    private static string[] Info(TestGame test) =>
        [.. new[] { "Name", "Stars" }.Select(name => test.Hand.Find(name).AllInChildren<Text>()[0].Content)];

    private static TestGame OpenWithEvents(QuestType type, int world, bool isKnown)
    {
        var test = StartAt.Title("two-worlds", content: TestContent.Of(
            ("records/QuestForm.6.json", """{ "id": 6, "_questType": "Key", "_stages": [61] }"""),
            ("records/StageForm.61.json", """{ "id": 61, "kind": "KeyWorld", "displayName": "ほらあな", "_quest": 6, "_stages": [611] }"""),
            ("records/StageForm.611.json", """{ "id": 611, "kind": "KeyArea", "_quest": 6, "_parentStage": 61, "_chapters": [6111] }"""),
            ("records/ChapterForm.6111.json", """{ "id": 6111, "kind": "Key", "_parentStage": 611 }"""),
            ("records/QuestForm.7.json", """{ "id": 7, "_questType": "WorldEvent", "_stages": [71, 72] }"""),
            ("records/StageForm.71.json",
                """{ "id": 71, "kind": "WorldEventWorld", "displayName": "一つめ", "_quest": 7, "_stages": [711] }"""),
            ("records/StageForm.711.json",
                """{ "id": 711, "kind": "WorldEventArea", "_quest": 7, "_parentStage": 71, "_chapters": [7111] }"""),
            ("records/ChapterForm.7111.json", """{ "id": 7111, "kind": "WorldEvent", "_parentStage": 711 }"""),
            ("records/StageForm.72.json",
                """{ "id": 72, "kind": "WorldEventWorld", "displayName": "二つめ", "_quest": 7, "_clearWorld": 2, "_stages": [721] }"""),
            ("records/StageForm.721.json",
                """{ "id": 721, "kind": "WorldEventArea", "_quest": 7, "_parentStage": 72, "_chapters": [7211] }"""),
            ("records/ChapterForm.7211.json", """{ "id": 7211, "kind": "WorldEvent", "_parentStage": 721 }""")));
        foreach (var chapter in new[] { 6111, 7111, 7211 })
            GameData.Instance.Chapters.Add(chapter);
        (GameData.Instance.lastWorldType, GameData.Instance.lastWorld) = (type, world);
        var parameter = new NormalQuestParameter();
        if (isKnown)
            parameter.world = GameData.Instance.Chapters.FindWorld(world);
        Frameworks.Controller.Create<HomeController>(parameter);
        test.Run(1);
        return test;
    }
}
