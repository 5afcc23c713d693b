namespace Orvane.Tests;

public sealed class StartTests
{
    [Fact]
    public void The_splash_leads_to_the_title()
    {
        using var test = TestGame.Start();
        test.Run(3.3);
        Assert.IsType<MainController>(PrefabControllerActivator.SharedInstance.CurrentRootController);
        test.Run(0.2);
        Assert.IsType<TitleController>(PrefabControllerActivator.SharedInstance.CurrentRootController);
        Assert.True(test.Game.Events.IsOn);
        Assert.False(LoadingPopupController.Exists);
    }

    [Fact]
    public void A_starter_player_is_created_when_the_server_is_disabled()
    {
        using var test = TestGame.Start();
        Nets.Config.Load().enabled = false;
        test.Step(2);
        var data = GameData.Instance;
        Assert.Equal([1, 7, 33, 24, 40], data.Parties.Deck[0].Select(party => party!.Id));
        Assert.Equal((6, 1, 1), (data.Parties.Count, data.Parties.Leader!.Id, data.Player.ShipId));
        Assert.Equal((4, 9), (data.Slates.Count, MissionData.Instance.Missions.Count));
        Assert.Equal(Asset.Config.Version, AssetData.Instance.AssetVersion);
    }

    [Fact]
    public void The_saved_eco_option_applies_from_the_start()
    {
        using var test = TestGame.Start();
        Assert.Equal(30, Performance.Instance!.GetFrameRate);
        AccountData.Instance.Save();
        GameData.Instance.UserGameOption.ecoIsOn = true;
        GameData.Instance.Save();
        test.Restart();
        Assert.Equal(20, Performance.Instance!.GetFrameRate);
    }

    [Fact]
    public void A_download_that_keeps_failing_offers_to_clear_the_cache()
    {
        using var test = TestScreens.Start();
        for (var retries = 0; retries < 5; retries++)
        {
            Asset.onError!("Home.prefab", retries);
            test.Run(0.5);
            Assert.Equal(retries >= 3, test.Shows("キャッシュ削除"));
            test.Tap("YesBtn");
        }
    }

    [Fact]
    public void The_ban_popup_appears_on_screens_other_than_dialogs_and_the_title()
    {
        using var test = TestScreens.Start();
        AccountData.Instance.Save();
        GameData.Instance.BanStatus = BanStatus.Full;
        GameData.Instance.Save();
        Assert.True(GameData.Exists);

        DialogHelper.CreateDialog("題", "文");
        test.Step(20);
        Assert.False(test.Shows("アカウント停止"));
        Frameworks.Controller.Create<HillController>();
        test.Step(20);
        Assert.True(test.Shows("アカウント停止"));
        test.Tap("OkCloseBtn");
        test.Run(5);
        Assert.IsType<TitleController>(PrefabControllerActivator.SharedInstance.CurrentRootController);
        Assert.False(test.Shows("アカウント停止"));
    }

    [Fact]
    public void An_account_keeps_its_id()
    {
        using var test = TestGame.Empty();
        var ids = new List<string>();
        AccountService.SharedInstance.GetAccount(ids.Add);
        AccountService.SharedInstance.SetDebugClientID("debug");
        AccountService.SharedInstance.GetAccount(ids.Add);
        test.Restart();
        AccountService.SharedInstance.GetAccount(ids.Add);
        Assert.Equal([ids[0], "debug", ids[0]], ids);
        Assert.Same(Services.SharedInstance.Object, AccountService.SharedInstance.Object.Parent);
    }
}
