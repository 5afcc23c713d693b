namespace Orvane.Assets.Databases;

/// <summary>One bundle on the asset server.</summary>
public sealed class AssetBundleInfo
{
    [Flags]
    public enum LoadingMode
    {
        None = 0,
        /// <summary>Fetched by the first request after the start.</summary>
        Preload = 1,
        /// <summary>Stays in memory once it is there.</summary>
        Onmemory = 2,
    }

    private readonly string _bundle = "";

    public LoadingMode loadingMode;

    /// <summary>The checksums of the parts in which the server has the bundle; it is whole when there are fewer than two.</summary>
    private readonly string[] _crcs = [];

    public string Bundle => _bundle;
    public string[] Crcs => _crcs;

    /// <summary>The number of the last part; 0 for a bundle that is whole.</summary>
    public int DevicedCount => Math.Max(0, _crcs.Length - 1);

    public bool IsPreload => loadingMode.HasFlag(LoadingMode.Preload);
    public bool IsOnmemory => loadingMode.HasFlag(LoadingMode.Onmemory);

    public string GetDevidedFileName(int devidedIdx) => $"{_bundle}.{devidedIdx}";
}
