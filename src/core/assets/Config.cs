using System.Globalization;

namespace Orvane.Assets;

/// <summary>The "AssetConfig" settings: where assets are loaded from.</summary>
public sealed class Config : DataAsset
{
    public enum AssetType
    {
        /// <summary>All assets ship with the program.</summary>
        Resource = 0,
        /// <summary>Bundles are downloaded from the asset server and cached.</summary>
        AssetBundle = 1,
    }

    private static readonly Local<Config> Loaded =
        new(() => Game.Current.Library.Find<DataAsset>(GetResourcePath()) as Config ?? new Config());

    public AssetType type = AssetType.AssetBundle;

    /// <summary>"http://name:port" of the asset server, set by the host program. If empty, only built-in assets are used.</summary>
    public string server = "";

    /// <summary>The folder of the assets on the server.</summary>
    public string path = "";

    /// <summary>The version that the program was built with.</summary>
    public int majorVersion = 1;
    public int minorVersion;

    public string Version => $"{majorVersion}.{minorVersion}";

    public static Config Load() => Loaded.Value;

    public static string GetResourcePath() => "AssetConfig";

    /// <summary>The folder of a version on the server: "003_012" for "3.12", and for "3.12.5", whose last number is of the content.</summary>
    public static string GetVersionDir(string version)
    {
        var numbers = version.Split(Asset.VersionDelimiter).Select(part => int.Parse(part, CultureInfo.InvariantCulture)).ToArray();
        return $"{numbers[0]:D3}_{numbers[1]:D3}";
    }
}
