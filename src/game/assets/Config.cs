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
}
