namespace Orvane.Tests;

/// <summary>Asset requests of the real game, with downloaded bundles.</summary>
public sealed class DownloadedGameTests : IDisposable
{
    private readonly TestGame _test = TestGame.Downloading("twenty-units");

    public DownloadedGameTests()
    {
        _test.WaitForTitle();
        _test.TapToStart();
    }

    [Fact]
    public void Opening_a_battle_unloads_closed_screens_and_postpones_a_new_asset_version()
    {
        var parameter = new BattleParameter
        {
            questParameter = new NormalQuestParameter { Chapter = new Chapter(1) },
            sharedProperty = new() { ship = new Ship(1), parties = new() { [0] = [new Party(1)] } },
        };
        _test.Game.Routines.Start(BattleController.Challenge(parameter));
        _test.RunUntil(() => BattleData.Instance.Exists());
        AssetData.Instance.AssetVersion = "999.0";
        _test.RunUntil(() => _test.Shows("画面をタップ"));
        _test.Tap("_blind");
        _test.RunUntil(() => PrefabControllerActivator.SharedInstance.CurrentRootController is BattleController);
        Assert.False(Asset.IsLoaded("Home.prefab"));
    }

    [Fact]
    public void A_friend_list_requests_only_records_that_exist()
    {
        var friends = new Followings();
        foreach (var id in Enumerable.Range(1, 40).Append(9999))
            friends.Add(new Friend { id = $"{id}", Party = new Party { Id = id } });
        friends.AddAssetToRequest(Asset.DependencyMode.WithChild);
        var isLoaded = false;
        Asset.Request(() => isLoaded = true);
        _test.RunUntil(() => isLoaded);
        Assert.Empty(_test.Errors);
    }

    [Fact]
    public void Any_cat_of_another_player_can_be_read_before_its_bundle_is_downloaded()
    {
        Party[] cats = [.. Enumerable.Range(1, 40).Select(id => new Party(id))];
        var wire = Netplay.Client.Wire;
        Assert.True(wire.TryRead(wire.Write(cats), out var read));
        Assert.Equal(Enumerable.Range(1, 40), ((Party?[])read!).Select(cat => cat?.Id ?? 0));
    }

    public void Dispose() => _test.Dispose();
}
