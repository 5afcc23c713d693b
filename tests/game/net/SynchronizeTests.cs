namespace Orvane.Tests;

public sealed class SynchronizeTests
{
    [Fact]
    public void A_new_player_is_synchronised_and_survives_a_restart()
    {
        using var test = TestGame.Empty();
        test.SignUp();
        var steps = new List<string>();
        Net.Instance.Next(() => steps.Add(GameData.Instance.Player.Id.Length > 0 ? "all is there" : "too early"));
        AppNet.Synchronize();
        test.RunUntil(() => steps.Count > 0);
        Assert.Equal(["all is there"], steps);

        var data = GameData.Instance;
        Assert.Equal([1, 7, 33, 24, 40, 3], data.Parties.Belongings.Select(party => party.Id));
        Assert.Equal(data.Parties.Belongings[..5], data.Parties.Deck[0]);
        Assert.Equal(data.Player.ShipId, data.Ships.Current?.Id);
        Assert.Equal(999, data.maxPartyStockCount);
        data.Save();
        var saved = SerializeUtil.Serialize(data);

        test.Restart();
        Assert.Equal(saved, SerializeUtil.Serialize(GameData.Instance));
        Assert.Same(GameData.Instance.Parties.Belongings[0], GameData.Instance.Parties.Deck[0][0]);
    }

    [Fact]
    public void A_new_mission_day_reaches_the_server_in_Unix_seconds()
    {
        using var test = TestGame.Empty();
        test.SignUp();
        AppNet.Synchronize();
        test.RunUntil(() => GameData.Instance.Player.Id.Length > 0);
        var expected = test.Server.Players.Single().User.DailyMissionChangedAt;
        var isSent = false;
        Net.Instance.AddRequest(new Users.IncrementDailyMissionRequest(), _ => isSent = true).Request(Net.RequestingLevel.Should);
        test.RunUntil(() => isSent);
        Assert.Equal(expected, test.Server.Players.Single().User.DailyMissionChangedAt);
    }

    [Fact]
    public void A_slow_refresh_does_not_undo_what_the_player_does_meanwhile()
    {
        using var test = StartAt.Home("presents");
        var data = GameData.Instance;
        test.Server.Faults.Latency = TimeSpan.FromSeconds(2);
        ResultUnitController.RefreshPlayer(Net.RequestingLevel.MustWithoutLoading, LoadingType.None);
        test.Run(1);
        data.Presents.ReceivePresent("3", sendRequest: true);
        test.RunUntil(() => !Net.Instance.IsRequesting, frames: 1200);
        var server = test.Server.Players.Single();
        Assert.Equal((server.User.NormalCoin, server.Presents.Count), (data.Player.NormalCoin, data.Presents.Count));
    }

    [Fact]
    public void A_slow_refresh_keeps_the_ship_that_the_player_has_selected_meanwhile()
    {
        using var test = StartAt.Home("middle");
        var ships = GameData.Instance.Ships;
        Assert.Equal(1, ships.Current!.Id);
        test.Server.Faults.Latency = TimeSpan.FromSeconds(8);
        ResultUnitController.RefreshPlayer(Net.RequestingLevel.MustWithoutLoading, LoadingType.None);
        test.Run(6);
        ships.Switch(ships.Find(2)!);
        test.RunUntil(() => !Net.Instance.IsRequesting, frames: 1200);
        Assert.Equal(2, ships.Current!.Id);
    }

    [Fact]
    public void A_missing_list_reads_as_empty_only_where_it_is_optional()
    {
        using var test = TestGame.Empty();
        test.Game.Web.Transport = new FakeServer { Respond = _ => FakeServer.Reply(["{}", "{}", "{}", "{}"]) };
        var completed = new List<string>();
        Net.Instance
            .AddRequest(new Items.FindRequest(), _ => completed.Add("items"))
            .AddRequest(new Chapters.FindRequest(), _ => completed.Add("chapters"))
            .AddRequest(new Ships.FindRequest(), _ => completed.Add("ships"))
            .AddRequest(new Missions.FindRequest(), _ => completed.Add("missions"))
            .Request(Net.RequestingLevel.Should);
        test.Step(3);
        Assert.Equal(["items", "chapters", "missions"], completed);
    }
}
