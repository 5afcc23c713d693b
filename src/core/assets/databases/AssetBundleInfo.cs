namespace Orvane.Assets.Databases;

/// <summary>One bundle on the asset server.</summary>
public sealed class AssetBundleInfo
{
    [Flags]
    public enum LoadingMode
    {
        None = 0,
        /// <summary>Downloaded by the first request after start-up.</summary>
        Preload = 1,
        /// <summary>Never unloaded once it is loaded.</summary>
        Onmemory = 2,
    }

    private readonly string _bundle = "";

    public LoadingMode loadingMode;

    /// <summary>The checksums of the bundle's parts. With fewer than two, the bundle is a single file.</summary>
    private readonly string[] _crcs = [];

    public string Bundle => _bundle;
    public string[] Crcs => _crcs;

    /// <summary>The index of the last part, or 0 if the bundle is not split.</summary>
    public int DevicedCount => Math.Max(0, _crcs.Length - 1);

    public bool IsDevided => DevicedCount > 0;
    public bool IsPreload => loadingMode.HasFlag(LoadingMode.Preload);
    public bool IsOnmemory => loadingMode.HasFlag(LoadingMode.Onmemory);

    public string GetDevidedFileName(int devidedIdx) => $"{_bundle}.{devidedIdx}";
}
