using Orvane.Assets;

namespace Orvane.Tests;

public sealed class AssetTests
{
    /// <summary>Each row: the asset, the dependency mode, a type filter, and whether the cat's texture is loaded.</summary>
    public static TheoryData<string, Asset.DependencyMode, Type?, bool> DependencyCases => new()
    {
        { "PartySpecForm.10.asset", Asset.DependencyMode.None, null, false },
        { "PartySpecForm.10.asset", Asset.DependencyMode.WithChild, null, true },
        { "PartySpecForm.10.asset", Asset.DependencyMode.WithChild, typeof(Sprite), false },
        { "PartyForm.10.asset", Asset.DependencyMode.WithChild, null, false },
        { "PartyForm.10.asset", Asset.DependencyMode.All, null, true },
        { "PartyForm.10.asset", Asset.DependencyMode.All, typeof(Skin), true },
        { "PartyForm.10.asset", Asset.DependencyMode.All, typeof(Form), false },
        // A cycle: its chapters refer back to it.
        { "StageForm.1.asset", Asset.DependencyMode.All, null, true },
    };

    [Theory]
    [MemberData(nameof(DependencyCases))]
    public void Requesting_a_record_loads_dependencies_by_mode_and_type(string name, Asset.DependencyMode mode, Type? type, bool isLoaded)
    {
        using var test = TestGame.Downloading();
        if (type is null)
            Asset.AddToRequest(name, mode);
        else
            Asset.AddToRequest(name, mode, [type]);
        Load(test);
        Assert.Equal(isLoaded, Asset.IsLoaded("unit_010.png"));
    }

    [Fact]
    public void Dependencies_can_be_filtered_by_type_or_tag()
    {
        using var test = TestGame.Downloading();
        Load(test);
        var enemies = Asset.GetDependencies<ChapterForm>(1, [typeof(EnemySpecForm)]);
        Assert.Contains("EnemySpecForm.1.asset", enemies);
        Assert.Equal(enemies, Asset.GetDependencies<ChapterForm>(1, ["enemyspecform"]));
        Assert.Contains("StageForm.111.asset", Asset.GetDependencies<ChapterForm>(1, dependencyTypes: null));
    }

    [Fact]
    public void Repeated_screen_changes_do_not_leak_sprites()
    {
        using var test = TestGame.Downloading(player: "two-worlds");
        test.WaitForTitle();
        test.TapToStart();
        var counts = new List<int>();
        for (var visit = 0; visit < 50; visit++)
        {
            Frameworks.Controller.Create<Prototype.ModeSelectController>();
            test.RunUntil(() => test.Hand.Exists("SingleBtn") && test.Game.Events.IsOn);
            Frameworks.Controller.Create<HomeController>();
            test.RunUntil(() => test.Hand.Exists("HomeTab") && test.Game.Events.IsOn);
            test.Run(0.5);
            counts.Add(test.Game.Library.Loaded<Sprite>().Count());
        }
        Assert.Equal(counts[0], counts[^1]);
    }

    [Fact]
    public void Released_skins_are_unloaded_in_batches()
    {
        using var test = TestGame.Downloading();
        Load(test);
        foreach (var skin in Asset.FindAssetNames("ss").Where(name => name.StartsWith("unit_", StringComparison.Ordinal)))
        {
            Asset.AddToRequest(skin, Asset.DependencyMode.None);
            Load(test, skin);
            Assert.NotNull(Asset.Load<Skin>(skin));
            Asset.Unload(skin);
            Assert.InRange(test.Game.Library.Loaded<Skin>().Count(), 1, 12);
        }
    }

    [Fact]
    public void Closing_one_of_two_equal_popups_keeps_their_assets_loaded()
    {
        using var test = TestGame.Downloading();
        test.Step();
        Asset.AddToRequest("PausePopup.prefab", Asset.DependencyMode.None);
        Load(test, "PausePopup.prefab");
        var popups = new[] { new GameObject("a").Add<PausePopupController>(), new GameObject("b").Add<PausePopupController>() };
        foreach (var popup in popups)
        {
            Assert.True(Asset.IsLoaded("PausePopup.prefab"));
            Asset.IsForceUnloadNextTime = true;
            PrefabControllerActivator.Destroy(popup);
        }
        Assert.False(Asset.IsLoaded("PausePopup.prefab"));
    }

    /// <summary>The button's own sound is looked up before there are any records.</summary>
    [Fact]
    public void Sounds_can_be_played_after_the_first_download_has_failed()
    {
        using var test = TestGame.Downloading(player: "two-worlds");
        test.Server.Faults.TryInject("down", "/assets");
        test.RunUntil(() => test.Shows("ダウンロードに失敗しました"));
        test.Run(1);
        test.Server.Faults.TryInject("up", path: null);
        test.Tap("YesBtn");
        test.WaitForTitle();
        Assert.True(SoundFXHelper.IsValidFxName("Tap"));
    }

    [Fact]
    public void A_new_asset_version_restarts_at_the_title()
    {
        using var test = TestGame.Downloading(player: "two-worlds");
        test.Game.Web.Transport = new NextVersion(test.Game.Web.Transport);
        test.WaitForTitle();
        AssetData.Instance.AssetVersion = "1.1";
        test.Tap("TapToStart");
        test.RunUntil(() => test.Shows("新しいデータをダウンロードするため"));
        test.Run(0.5);
        test.Tap("OkCloseBtn");
        test.RunUntil(() => !test.Hand.Exists("TapToStart"));
        test.WaitForTitle();
        test.TapToStart();
        Assert.Equal("1.1", Asset.Version);
    }

    [Fact]
    public void A_split_bundle_is_joined_and_downloaded_again_if_a_part_is_bad()
    {
        var text =
            string.Concat(Enumerable.Range(0, 160_000).Select(number => BinaryUtil.GenerateCheckingSum(BitConverter.GetBytes(number))));
        using var server = new FakeAssetServer(("records/TipsForm/a.json", $$"""[{ "id": 1, "_body": "{{text}}" }]"""));
        using var test = server.Start();
        server.Faults.TryInject("garbage", "/assets/001_000/android/records.1");
        Asset.Request(null, dontShowLoading: true, typeof(AssetTests));
        test.Run(5);
        Assert.Equal(text, Asset.Load<TipsForm>(1)!.Body);
        Assert.Equal(["android", "database", "records.0", "records.0", "records.1", "records.1"], server.Requested);
    }

    [Fact]
    public void A_modified_record_fails_its_checksum()
    {
        using var test = TestGame.Empty();
        Assert.All(Asset.LoadAll<ChapterForm>(), chapter => Assert.True(chapter.IsValid()));
        var gacha = Asset.Load<GachaForm>(1)!;
        Assert.True(gacha.IsValid());
        gacha.displayName += "!";
        Assert.False(gacha.IsValid());
        Asset.Config.type = Config.AssetType.Resource;
        Assert.True(gacha.IsValid());
    }

    [Theory]
    [InlineData("1.2", "001_002", 1)]
    [InlineData("10.100", "010_100", 10)]
    [InlineData("3.1200", "003_1200", 3)]
    public void A_version_maps_to_its_folder_and_major_number(string version, string folder, int major)
    {
        Assert.Equal(folder, Config.GetVersionDir(version));
        Assert.Equal(major, Asset.MajorOf(version));
    }

    [Theory]
    [InlineData(ResourceType.NormalCoin, 0, 300, "300コイン")]
    [InlineData(ResourceType.Party, 1, 1, "ひるね隊長のキナコ")]
    [InlineData(ResourceType.Party, 1, 2, "ひるね隊長のキナコ2匹")]
    [InlineData(ResourceType.Ship, 1, 2, "ロコモナ号")]
    [InlineData(ResourceType.EvolutiveItem, 1, 1, "こたつの火だね")]
    [InlineData(ResourceType.EvolutiveItem, 1, 12, "こたつの火だね12個")]
    [InlineData(ResourceType.ApHealItem, 2, 3, "ひとくちミルク3個")]
    [InlineData(ResourceType.TreasurePower, 1, 1, "")]
    [InlineData(ResourceType.Ship, 999, 1, "")]
    public void Rewards_have_a_display_name_and_icon(ResourceType type, int id, int count, string name)
    {
        using var test = TestGame.Empty();
        var content = ContentManager.GetContent(type, id, count);
        Assert.Equal(name, content.DisplayName);
        Assert.Equal(type == ResourceType.TreasurePower || id == 999, content.icon is null);
    }

    /// <summary>Sends the request and waits until it completes.</summary>
    private static void Load(TestGame test, string reference = nameof(AssetTests))
    {
        Asset.Request(null, dontShowLoading: true, reference);
        test.RunUntil(() => !Asset.IsLoading);
    }

    /// <summary>Serves the assets of version 1.0 as version 1.1.</summary>
    private sealed class NextVersion(IHttpTransport line) : IHttpTransport
    {
        public bool IsConnected => true;

        public WebReply Send(WebRequest request, CancellationToken aborted) =>
            line.Send(
                request with { Address = new Uri(request.Address.AbsoluteUri.Replace("001_001", "001_000", StringComparison.Ordinal)) },
                aborted);
    }
}
