namespace Orvane;

/// <summary>Saved record of the asset version that the server last announced.</summary>
public sealed class AssetData() : SingleData<AssetData>("assetData")
{
    /// <summary>"major.minor", or "major.minor.content". Values in any other format are ignored.</summary>
    public string AssetVersion
    {
        get;
        set
        {
            if (Version.TryParse(value, out var version) && version.Revision < 0)
                field = value;
        }
    } = "";

    public int AssetMajorVersion => Asset.MajorOf(AssetVersion);
}
