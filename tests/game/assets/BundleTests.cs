namespace Orvane.Tests;

public sealed class BundleTests : IDisposable
{
    private static readonly (string, string) Screen =
        ("templates/Shop.xml", """<Template controller="SwitcherController"><Object/></Template>""");

    private readonly FakeAssetServer _server =
        new(FakeAssetServer.Picture("scenes/a"), FakeAssetServer.Picture("scenes/b"), FakeAssetServer.Picture("icons/c"));
    private readonly List<string> _events = [];
    private readonly TestGame _test;

    public BundleTests()
    {
        _test = _server.Start();
        Asset.onError = (reference, retries) => _events.Add($"{reference} failed after {retries}");
        Asset.onIOError = () => _events.Add("disk error");
        Asset.onUpdateVersion = isMajor => _events.Add(isMajor ? "major update" : "minor update");
    }

    [Fact]
    public void A_bundle_is_downloaded_once_and_then_read_from_the_cache()
    {
        _server.Pack(FakeAssetServer.Picture("scenes/a"), FakeAssetServer.Picture("scenes/b"), FakeAssetServer.Picture("icons/c"), Screen);
        Assert.Null(Asset.Load<Sprite>("scenes/a.png"));
        Request("A", "scenes/a.png");
        Assert.Equal(4, Asset.Load<Sprite>("scenes/a.png")!.Width);
        // Small bundles are loaded without a request; screens are only downloaded in advance, and scenes on first use.
        Assert.NotNull(Asset.Load<Sprite>("icons/c.png"));
        Assert.False(Asset.IsLoaded("Shop.prefab"));
        Assert.Equal(["android", "database", "pictures-icons", "pictures-scenes-a", "screens-shop"], _server.Requested);

        _test.Restart();
        _server.Connect(_test);
        Request("B", "Shop.prefab");
        Assert.True(Asset.IsLoaded("Shop.prefab"));
        Assert.Equal(["android"], _server.Requested);
        Assert.Equal(["A", "B"], _events);
    }

    [Fact]
    public void A_start_deletes_what_an_interrupted_download_has_left()
    {
        Request("A", "scenes/a.png");
        var bundles = Directory.EnumerateFiles(_test.Game.Data.Path, "pictures-scenes-a*", SearchOption.AllDirectories);
        File.Copy(bundles.Single(), bundles.Single() + ".new");
        _test.Restart();
        _server.Connect(_test);
        Request("B", "scenes/a.png");
        Assert.Single(bundles);
    }

    [Theory]
    [InlineData(1, "minor update")]
    [InlineData(2, "major update")]
    public void A_new_version_downloads_only_changed_bundles(int major, string notice)
    {
        Asset.AddToRequest("scenes/b.png", Asset.DependencyMode.None);
        Request("A", "scenes/a.png");
        _ = _server.Requested;
        _server.Pack(
            FakeAssetServer.Picture("scenes/a", size: 6),
            FakeAssetServer.Picture("scenes/b"),
            FakeAssetServer.Picture("icons/c"),
            FakeAssetServer.Version(major, 7));
        AssetData.Instance.AssetVersion = $"{major}.7";
        Request("B", "scenes/b.png");
        Request("C", "scenes/b.png", canUpdate: true);
        Assert.Equal(["A", "B", notice], _events);

        Asset.Terminate();
        Request("A", "scenes/a.png");
        Assert.Equal(6, Asset.Load<Sprite>("scenes/a.png")!.Width);
        Assert.Equal(["android", "pictures-scenes-a"], _server.Requested);
        Assert.Equal($"{major}.7", Asset.Version);
    }

    /// <summary>Each row: the network fault, how often it happens, and the resulting delay in seconds.</summary>
    [Theory]
    [InlineData("garbage", 2, 0)]
    [InlineData("error", 2, 0)]
    [InlineData("late", 1, 11)]
    [InlineData("lost", 1, 20)]
    [InlineData("lost", 2, 60)]
    public void Network_faults_delay_a_download_but_do_not_fail_it(string fault, int times, int seconds)
    {
        // Timeouts must run even while a battle is paused.
        _test.Game.Time.Scale = 0;
        for (var i = 0; i < times; i++)
            _server.Faults.TryInject(fault, "/assets/001_000/android/pictures-scenes-a");
        BeginRequest("A", "scenes/a.png");
        _test.Run(seconds);
        Assert.False(Asset.IsLoaded("scenes/a.png"));
        _test.Run(0.5);
        Assert.True(Asset.IsLoaded("scenes/a.png"));
        Assert.Equal(["A"], _events);
    }

    [Theory]
    [InlineData("android")]
    [InlineData("database")]
    [InlineData("pictures-icons")]
    public void A_failed_request_can_be_retried(string bundle)
    {
        _server.Faults.TryInject("down", "/assets/001_000/android/" + bundle);
        Request("A", "scenes/a.png");
        Asset.Retry("A");
        _test.Step(60);
        Assert.Equal(["A failed after 0", "A failed after 1"], _events);
        _server.Faults.TryInject("up");
        Asset.Retry("A");
        _test.Step(60);
        Assert.Equal("A", _events[^1]);
        Assert.NotNull(Asset.Load<Sprite>("scenes/a.png"));
    }

    /// <summary>The host of a shared server builds changed content while others play.</summary>
    [Fact]
    public void A_retry_after_the_bundles_were_replaced_leads_to_the_title()
    {
        var version = AssetData.Instance.AssetVersion = _server.AnnouncedVersion!;
        Request("A", "scenes/a.png");
        _server.Pack(FakeAssetServer.Picture("scenes/a"), FakeAssetServer.Picture("scenes/b", size: 6), FakeAssetServer.Picture("icons/c"));
        Assert.NotEqual(version, _server.AnnouncedVersion);
        Request("B", "scenes/b.png");
        Asset.Retry("B");
        _test.Step(60);
        Assert.Equal(["A", "B failed after 0", "minor update"], _events);

        AssetData.Instance.AssetVersion = _server.AnnouncedVersion!;
        Asset.Terminate();
        Request("B", "scenes/b.png");
        Assert.Equal(6, Asset.Load<Sprite>("scenes/b.png")!.Width);
    }

    [Fact]
    public void A_disk_write_error_is_reported_and_can_be_retried()
    {
        Directory.CreateDirectory(_test.Game.Data.Path);
        File.WriteAllText(_test.Game.Data.PathOf(Asset.AssetBundlePath), "in the way");
        Request("A", "scenes/a.png");
        Assert.Equal(["disk error"], _events);
        File.Delete(_test.Game.Data.PathOf(Asset.AssetBundlePath));
        Asset.Retry("A");
        _test.Step(60);
        Assert.Equal(["disk error", "A"], _events);
    }

    [Fact]
    public void Clearing_the_cache_goes_on_if_a_file_cannot_be_deleted()
    {
        Request("A", "scenes/a.png");
        Asset.onClearedCache = () => _events.Add("cleared");
        // Windows keeps an open file, other systems keep the files of a read-only folder. Only root can delete those too.
        var folder = _test.Game.Data.PathOf(Asset.AssetBundlePath);
        using var held = File.OpenRead(Directory.GetFiles(folder)[0]);
        if (!OperatingSystem.IsWindows())
            File.SetUnixFileMode(folder, UnixFileMode.UserRead | UnixFileMode.UserExecute);
        Asset.ClearCache();
        if (!OperatingSystem.IsWindows())
            File.SetUnixFileMode(folder, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        Assert.Equal(["A", "cleared"], _events);
    }

    [Fact]
    public void A_cached_bundle_with_changed_contents_is_downloaded_again()
    {
        Request("A", "scenes/a.png");
        Asset.Terminate();
        _ = _server.Requested;
        var file = Directory.GetFiles(_test.Game.Data.PathOf(Asset.AssetBundlePath), "pictures-scenes-a.*").Single();
        var data = File.ReadAllBytes(file);
        data.AsSpan(data.Length / 3, 16).Fill(0x55);
        File.WriteAllBytes(file, data);

        Request("B", "scenes/a.png");
        Assert.Equal(["android", "pictures-scenes-a"], _server.Requested);
        Assert.NotNull(Asset.Load<Sprite>("scenes/a.png"));
    }

    [Fact]
    public void A_loaded_bundle_stays_readable_when_its_file_is_not()
    {
        Request("A", "scenes/a.png");
        // As if the disk had been pulled out.
        foreach (var file in Directory.GetFiles(_test.Game.Data.PathOf(Asset.AssetBundlePath)))
            File.WriteAllBytes(file, []);
        Assert.Equal(4, Asset.Load<Sprite>("scenes/a.png")!.Width);
    }

    [Fact]
    public void A_damaged_cached_bundle_is_downloaded_again()
    {
        Request("A", "scenes/a.png");
        Asset.Terminate();
        foreach (var file in Directory.GetFiles(_test.Game.Data.PathOf(Asset.AssetBundlePath)))
            File.WriteAllText(file, "garbage");
        _ = _server.Requested;

        Request("B", "scenes/a.png");
        Assert.Contains("pictures-scenes-a", _server.Requested);
        Assert.NotNull(Asset.Load<Sprite>("scenes/a.png"));
    }

    [Fact]
    public void Requests_complete_in_order()
    {
        BeginRequest("A", "scenes/a.png");
        BeginRequest("B", "scenes/b.png");
        Asset.NotifyCompleted(() => _events.Add("heard"));
        Asset.Request(() => _events.Add("nothing"), dontShowLoading: true, "C");
        _test.Step(60);
        Assert.Equal(["A", "heard", "B", "nothing"], _events);
    }

    [Fact]
    public void Unreferenced_bundles_are_unloaded()
    {
        Request("Home", "scenes/a.png");
        Request("Shop", "scenes/a.png");
        var (scene, icon) = (Asset.Load<Sprite>("scenes/a.png"), Asset.Load<Sprite>("icons/c.png"));
        Asset.Unload("Home", forced: true);
        Assert.True(scene.IsAlive());
        // Unloading happens when the eighth distinct owner is released.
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

    [Fact]
    public void A_manifest_with_a_path_as_a_bundle_name_is_rejected()
    {
        _server.TamperWithManifest("pictures-scenes-b", "../outside");
        Request("A", "scenes/a.png");
        Assert.False(Asset.IsReady);
        Assert.StartsWith("A failed", Assert.Single(_events));
    }

    public void Dispose()
    {
        _test.Dispose();
        _server.Dispose();
    }

    private void BeginRequest(string reference, string asset, bool canUpdate = false)
    {
        Asset.AddToRequest(asset, Asset.DependencyMode.None);
        Asset.Request(() => _events.Add(reference), dontShowLoading: true, reference, canUpdate);
    }

    private void Request(string reference, string asset, bool canUpdate = false)
    {
        BeginRequest(reference, asset, canUpdate);
        _test.Step(60);
    }
}
