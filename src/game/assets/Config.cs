namespace Orvane.Assets;

/// <summary>Where the game's assets come from.</summary>
public sealed class Config : DataAsset
{
    public enum AssetType
    {
        /// <summary>Everything came with the program.</summary>
        Resource = 0,
        /// <summary>Packages are fetched and kept.</summary>
        AssetBundle = 1,
    }

    public AssetType type = AssetType.AssetBundle;

    /// <summary>The version that the program was built with.</summary>
    public int majorVersion = 1;
    public int minorVersion;

    public string Version => $"{majorVersion}.{minorVersion}";
}
