namespace Orvane.Tests;

public sealed class BundleTests : IDisposable
{
    private readonly Harbour _harbour = new(Harbour.Picture("scenes/a"), Harbour.Picture("scenes/b"), Harbour.Picture("icons/c"));
    private readonly List<string> _done = [];
    private readonly TestGame _test;

    public BundleTests()
    {
        _test = _harbour.Start();
        Asset.onError = (reference, retries) => _done.Add($"{reference} failed after {retries}");
        Asset.onIOError = () => _done.Add("no room");
        Asset.onUpdateVersion = isMajor => _done.Add(isMajor ? "all is new" : "something is new");
    }

    [Fact]
    public void A_bundle_is_fetched_once()
    {
        Assert.Null(Asset.Load<Sprite>("scenes/a.png"));
        Request("A", "scenes/a.png");
        Assert.Equal(4, Asset.Load<Sprite>("scenes/a.png")!.Width);
        // What is small is at hand without a request; what is large has only been fetched ahead.
        Assert.NotNull(Asset.Load<Sprite>("icons/c.png"));
        Assert.False(Asset.IsLoaded("scenes/b.png"));
        Assert.Equal(["android", "database", "pictures-icons", "pictures-scenes-a", "pictures-scenes-b"], _harbour.Asked);

        _test.Restart();
        _harbour.Receive(_test);
        Request("B", "scenes/b.png");
        Assert.True(Asset.IsLoaded("scenes/b.png"));
        Assert.Equal(["android"], _harbour.Asked);
        Assert.Equal(["A", "B"], _done);
    }

    [Theory]
    [InlineData(1, "something is new")]
    [InlineData(2, "all is new")]
    public void A_new_version_brings_only_what_changed(int major, string notice)
    {
        Request("A", "scenes/a.png");
        _ = _harbour.Asked;
        _harbour.Pack(Harbour.Picture("scenes/a", size: 6), Harbour.Picture("scenes/b"), Harbour.Picture("icons/c"), Harbour.Version(major, 7));
        AssetData.Instance.AssetVersion = $"{major}.7";
        Request("B", "scenes/b.png");
        Request("C", "scenes/b.png", canUpdate: true);
        Assert.Equal(["A", "B", notice], _done);

        Asset.Terminate();
        Request("A", "scenes/a.png");
        Assert.Equal(6, Asset.Load<Sprite>("scenes/a.png")!.Width);
        Assert.Equal(["android", "pictures-scenes-a"], _harbour.Asked);
        Assert.Equal($"{major}.7", Asset.Version);
    }

    /// <summary>Each row: what happens to the line, how often, and for how long that holds up the player.</summary>
    [Theory]
    [InlineData("garbage", 2, 0)]
    [InlineData("error", 2, 0)]
    [InlineData("late", 1, 11)]
    [InlineData("lost", 1, 20)]
    [InlineData("lost", 2, 60)]
    public void A_bad_line_takes_longer(string fault, int times, int seconds)
    {
        // Time-outs don't wait for a paused battle.
        _test.Game.Time.Scale = 0;
        for (var i = 0; i < times; i++)
            _harbour.Faults.TryStrike(fault, "/assets/001_000/android/pictures-scenes-a");
        Ask("A", "scenes/a.png");
        _test.Run(seconds);
        Assert.False(Asset.IsLoaded("scenes/a.png"));
        _test.Run(0.5);
        Assert.True(Asset.IsLoaded("scenes/a.png"));
        Assert.Equal(["A"], _done);
    }

    [Theory]
    [InlineData("android")]
    [InlineData("database")]
    [InlineData("pictures-icons")]
    public void What_failed_goes_on_when_the_player_wants_it(string bundle)
    {
        _harbour.Faults.TryStrike("down", "/assets/001_000/android/" + bundle);
        Request("A", "scenes/a.png");
        Asset.Retry("A");
        _test.Step(60);
        Assert.Equal(["A failed after 0", "A failed after 1"], _done);
        _harbour.Faults.TryStrike("up");
        Asset.Retry("A");
        _test.Step(60);
        Assert.Equal("A", _done[^1]);
        Assert.NotNull(Asset.Load<Sprite>("scenes/a.png"));
    }

    [Fact]
    public void A_disk_without_room_is_told()
    {
        Directory.CreateDirectory(_test.Game.Data.Path);
        File.WriteAllText(_test.Game.Data.PathOf(Asset.AssetBundlePath), "in the way");
        Request("A", "scenes/a.png");
        Assert.Equal(["no room"], _done);
        File.Delete(_test.Game.Data.PathOf(Asset.AssetBundlePath));
        Asset.Retry("A");
        _test.Step(60);
        Assert.Equal(["no room", "A"], _done);
    }

    [Fact]
    public void A_damaged_bundle_on_the_disk_comes_again()
    {
        Request("A", "scenes/a.png");
        Asset.Terminate();
        foreach (var file in Directory.GetFiles(_test.Game.Data.PathOf(Asset.AssetBundlePath)))
            File.WriteAllText(file, "moths");
        Request("B", "scenes/a.png");
        Assert.NotNull(Asset.Load<Sprite>("scenes/a.png"));
    }

    [Fact]
    public void Requests_are_carried_out_one_after_another()
    {
        Ask("A", "scenes/a.png");
        Ask("B", "scenes/b.png");
        Asset.NotifyCompleted(() => _done.Add("heard"));
        Asset.Request(() => _done.Add("nothing"), dontShowLoading: true, "C");
        _test.Step(60);
        Assert.Equal(["A", "heard", "B", "nothing"], _done);
    }

    [Fact]
    public void Pictures_die_when_nobody_holds_them_any_more()
    {
        Request("Home", "scenes/a.png");
        Request("Shop", "scenes/a.png");
        var (scene, icon) = (Asset.Load<Sprite>("scenes/a.png"), Asset.Load<Sprite>("icons/c.png"));
        Asset.Unload("Home", forced: true);
        Assert.True(scene.IsAlive());
        // Seven are not enough to tidy up for, eight are.
        Asset.Unload("Shop");
        for (var screen = 0; screen < 6; screen++)
            Asset.Unload($"Other{screen}");
        Asset.Unload("Shop");
        Assert.True(scene.IsAlive());
        Asset.Unload("Other6");
        Assert.False(scene.IsAlive());
        Assert.True(icon.IsAlive());

        Request("Home", "scenes/a.png");
        Assert.NotSame(scene, Asset.Load<Sprite>("scenes/a.png"));
        Asset.IsForceUnloadNextTime = true;
        Asset.Unload("Home");
        Assert.False(Asset.IsForceUnloadNextTime || Asset.IsLoaded("scenes/a.png"));
        Request(nameof(TitleController), "scenes/a.png");
        Asset.Unload(typeof(TitleController));
        Assert.False(Asset.IsLoaded("scenes/a.png"));
    }

    public void Dispose()
    {
        _test.Dispose();
        _harbour.Dispose();
    }

    private void Ask(string reference, string asset, bool canUpdate = false)
    {
        Asset.AddToRequest(asset, Asset.DependencyMode.None);
        Asset.Request(() => _done.Add(reference), dontShowLoading: true, reference, canUpdate);
    }

    private void Request(string reference, string asset, bool canUpdate = false)
    {
        Ask(reference, asset, canUpdate);
        _test.Step(60);
    }
}
