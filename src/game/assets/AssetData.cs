namespace Orvane;

/// <summary>What the game remembers of its assets between its runs: the version that the server last asked for.</summary>
public sealed class AssetData : SaveData
{
    private const string SaveKey = "assetData";

    private static readonly Local<AssetData> Own = new(() => Load<AssetData>(SaveKey) ?? new AssetData());

    private AssetData()
        : base(SaveKey)
    {
    }

    public static AssetData Instance => Own.Value;

    /// <summary>"major.minor"; a text of another form is no version and changes nothing.</summary>
    public string AssetVersion
    {
        get;
        set
        {
            if (Version.TryParse(value, out var version) && version.Build < 0)
                field = value;
        }
    } = "";

    public int AssetMajorVersion => Asset.MajorOf(AssetVersion);
}
