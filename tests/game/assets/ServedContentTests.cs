/*
 * Opens the asset bundles stored beside the test binaries, in the folder for the version in the
 * loaded configuration, and checks how the content was packed. Both tests go through Read, which
 * opens one bundle, takes a settings JSON out of it and has the test game's record reader build
 * the typed asset. The bundles must be in the output folder before the tests run.
 */
using Orvane.Assets;
using Orvane.Assets.Databases;

namespace Orvane.Tests;

/// <summary>Checks the bundles built from the real content.</summary>
public sealed class ServedContentTests : IDisposable
{
    private readonly TestGame _test = TestGame.Empty();

    /// <summary>Each row: an asset and its bundle, which is empty for built-in assets.</summary>
    [Theory]
    [InlineData("Title.prefab", "")]
    [InlineData("MessageDialog.prefab", "")]
    [InlineData("LimitOvers/Rare.asset", "")]
    [InlineData("Home.prefab", "screens-home")]
    [InlineData("coin.prefab", "templates")]
    [InlineData("unit_010.prefab", "characters-skins-unit_010")]
    [InlineData("unit_010.png", "characters-skins-unit_010")]
    [InlineData("portraits/unit_010.png", "pictures-portraits")]
    [InlineData("scenes/map_meadow.png", "pictures-scenes-map_meadow")]
    [InlineData("main.mp3", "sounds-main")]
    [InlineData("ChapterForm.1.asset", "records")]
    public void Assets_are_packed_into_the_expected_bundles(string asset, string bundle) =>
        Assert.Equal(bundle, Read<Database>(Database.GetBundle(), Database.GetResourcePath()).AssetHash[asset].Bundle);

    [Fact]
    public void Resident_bundles_depend_only_on_resident_bundles()
    {
        var bundles = Read<Database>(Database.GetBundle(), Database.GetResourcePath()).AssetBundleHash;
        var manifest = Read<AssetBundleManifest>(AssetBundleManifest.Bundle, nameof(AssetBundleManifest));
        // A bundle that stays in memory may not need one that does not. The needed bundle's name
        // is the failure message.
        Assert.All(
            bundles.Values.Where(bundle => bundle.IsOnmemory).SelectMany(bundle => manifest.DependenciesOf(bundle.Bundle)),
            needed => Assert.True(bundles[needed].IsOnmemory, needed));
        // The content must also hold at least one divided bundle and one that is not preloaded.
        Assert.Contains(bundles.Values, bundle => bundle.IsDevided);
        Assert.Contains(bundles.Values, bundle => !bundle.IsPreload);
        Assert.Equal(32, manifest.HashOf("records").Length);
    }

    public void Dispose() => _test.Dispose();

    private T Read<T>(string bundle, string name)
        where T : DataAsset
    {
        var folder =
            Path.Combine(AppContext.BaseDirectory, "assets", Config.GetVersionDir(Config.Load().Version), AssetBundleManifest.Bundle);
        using var package = Package.Open(Path.Combine(folder, bundle));
        // The cast throws if the record built is not a T.
        return (T)RecordReader.Create(_test.Game.Library.TypeRegistry, nameof(DataAsset), package.Read($"settings/{name}.json"), name);
    }
}
