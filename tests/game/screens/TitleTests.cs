/*
 * Checks the way from the start of the game to the title: signing up, the offers to resume saved
 * results, and starting over. Tests drive a TestGame by taps and simulated time, then compare the
 * screen, singletons such as GameData.Instance and the players held by the test server. Server and
 * saved data outlive Restart, so a test saves its state first and restarts to make the title find
 * it. SaveEverything and AskToStartOver prepare the longer cases, and both need a title that has
 * been reached.
 */
namespace Orvane.Tests;

public sealed class TitleTests
{
    [Fact]
    public void The_first_start_creates_an_account_and_the_next_start_reuses_it()
    {
        using var test = StartAt.Title();
        var player = Assert.Single(test.Server.Players);
        Assert.Equal(player.User.Id, GameData.Instance.Player.Id);

        test.Restart();
        test.WaitForTitle();
        Assert.Single(test.Server.Players);
        Assert.Equal(player.User.Id, GameData.Instance.Player.Id);
    }

    [Fact]
    public void The_addresses_of_a_remote_server_fit_on_the_screen()
    {
        using var test = TestGame.Start();
        // Set between the start and the title, so that the layout check sees the long address on
        // the finished screen.
        Asset.Config.server = "http://192.168.100.200:5100";
        test.WaitForTitle();
        Assert.Empty(LayoutCheck.Run(test.Game));
    }

    [Fact]
    public void A_sign_up_interrupted_by_a_restart_is_repeated()
    {
        using var test = TestGame.Start();
        // The count only has to outlast the attempts made in six seconds; Clear drops what is left
        // before the second sign-up.
        test.Server.Faults.Disconnect(times: 99);
        test.Run(6);
        Assert.True(test.Shows("通信に失敗しました"));
        test.Restart();
        test.Server.Faults.Clear();
        test.WaitForTitle();
        Assert.NotEmpty(AccountData.Instance.secret);
    }

    [Fact]
    public void A_player_of_the_games_service_without_an_account_gets_a_new_one()
    {
        using var test = TestGame.Start();
        test.Device.GamesService.Account = "neko";
        test.WaitForTitle();
        Assert.Single(test.Server.Players);
        Assert.True(GameSocial.Instance.IsDisconnected);
    }

    [Fact]
    public void Interrupted_battle_result_and_gacha_are_offered_one_at_a_time()
    {
        using var test = StartAt.Title("two-worlds");
        SaveEverything();
        test.Restart();
        // The array order is the order in which the questions must come: each NoBtn tap brings up
        // the next one.
        foreach (var question in new[] { "バトル再開", "バトル結果再表示", "ガチャ結果再表示" })
        {
            test.RunUntil(() => test.Shows(question) && test.Game.Events.IsOn);
            // Two controllers are the title and one dialog; a second dialog opened at the same
            // time would make three.
            Assert.Equal(2, PrefabControllerActivator.SharedInstance.ControllerStack.Count);
            Assert.Equal(question == "ガチャ結果再表示", test.Hand.Exists("TapToStart"));
            // Back must leave the question open, so only an explicit answer can discard a save.
            test.Back();
            Assert.True(test.Shows(question));
            test.Tap("NoBtn");
        }
        test.WaitForTitle();
        // Another restart shows that the refusals lasted and no save comes back.
        test.Restart();
        test.WaitForTitle();
        Assert.False(BattleData.Instance.Exists() || ResultData.Instance.Exists() || GachaResultData.Instance.Exists());
    }

    [Fact]
    public void The_resume_dialog_reappears_when_the_server_refuses_the_battle()
    {
        using var test = StartAt.Title("two-worlds");
        SaveEverything();
        ResultData.Instance.Remove();
        GachaResultData.Instance.Remove();
        test.Restart();
        test.RunUntil(() => test.Shows("バトル再開") && test.Game.Events.IsOn);
        test.Tap("YesBtn");
        test.RunUntil(() => test.Shows("もう終わっています") && test.Game.Events.IsOn);
        test.Tap("OkCloseBtn");
        // The text can be visible before the button is reachable, so the wait also asks whether
        // the hand can aim at NoBtn.
        test.RunUntil(() => test.Shows("バトル再開") && test.Hand.TryAim(test.Hand.Find("NoBtn"), out _, out _));
        test.Tap("NoBtn");
        test.WaitForTitle();
    }

    [Fact]
    public void The_prompt_reappears_when_a_tap_opens_no_screen()
    {
        using var test = StartAt.Title("two-worlds");
        GameData.Instance.Player.Scenarios = [];
        test.Tap("TapToStart");
        test.Step(2);
        Assert.True(test.Hand.Exists("TapToStart"));
        Assert.IsType<TitleController>(PrefabControllerActivator.SharedInstance.CurrentRootController);
    }

    [Fact]
    public void Starting_over_keeps_the_data_until_the_server_confirms()
    {
        using var test = StartAt.Title("two-worlds");
        SaveEverything();
        test.Server.Faults.Disconnect(times: 99);
        AskToStartOver(test);
        test.RunUntil(() => test.Shows("通信に失敗しました"));
        Assert.Equal("ミナト", GameData.Instance.Player.Name);
        Assert.True(AccountData.Instance.Exists() && BattleData.Instance.Exists());

        test.Server.Faults.Clear();
        test.Tap("YesBtn");
        // The title had been reached before, so waiting for GameData to go first ties the next
        // wait to the new start.
        test.RunUntil(() => !GameData.Exists);
        test.WaitForTitle();
        // The server still holds the old player beside the new one, hence two.
        Assert.Equal(2, test.Server.Players.Count);
        Assert.NotEqual("ミナト", GameData.Instance.Player.Name);
        Assert.False(BattleData.Instance.Exists() || ResultData.Instance.Exists() || GachaResultData.Instance.Exists());
    }

    private static void AskToStartOver(TestGame test)
    {
        // YesBtn comes twice because two questions follow each other; the half second lets the
        // next button appear.
        foreach (var button in new[] { "TitleMenuBtn", "RestartBtn", "YesBtn", "YesBtn" })
        {
            test.Tap(button);
            test.Run(0.5);
        }
    }

    /// <summary>
    /// Reads a chapter from GameData, so a player must be loaded before the call.
    /// </summary>
    private static void SaveEverything()
    {
        var quest = new NormalQuestParameter { Chapter = GameData.Instance.Chapters.Find(1) };
        BattleData.Set(new BattleParameter { questParameter = quest, sharedProperty = new() { parties = [] } });
        ((SaveData)BattleData.Instance).Save();
        ResultData.Instance.Chapter = quest.Chapter;
        ResultData.Instance.Save();
        GachaResultData.Instance.Set(new GachaResultParameter(new Gacha(20), [new GachaResultParty { Party = new Party(1) }]));
        GachaResultData.Instance.Save();
    }
}
