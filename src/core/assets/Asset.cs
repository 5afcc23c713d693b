using System.Collections.Immutable;
using System.Globalization;
using Orvane.Assets;

namespace Orvane;

/// <summary>
/// Facade for all assets: pictures, sounds, templates and records. Screens request their assets before they appear and release
/// them when they disappear.
/// </summary>
public sealed partial class Asset : Component
{
    /// <summary>The folder that caches downloaded bundles.</summary>
    public const string AssetBundlePath = "AssetBundles";

    /// <summary>A larger bundle is split into parts of at most this size.</summary>
    public const int MaxBundleByteSize = 2_097_151;

    public const char VersionDelimiter = '.';

    /// <summary>The header of each part of a split bundle.</summary>
    public static readonly ImmutableArray<byte> DevidedBundleHeader = [5, 1];

    private static readonly LiveInstance<Asset> Live = new();
    private static readonly Local<SharedState> Shared = new(() => new SharedState());

    public static Asset? Instance => Live.Value;
    public static bool IsEnable => Instance is not null;
    public static Config Config => Config.Load();

    /// <summary>Raised when a request fails, with its reference id and the number of earlier failures.</summary>
    public static Action<string, int>? onError
    {
        get => Shared.Value.OnError;
        set => Shared.Value.OnError = value;
    }

    /// <summary>Raised when a bundle cannot be written to disk.</summary>
    public static Action? onIOError
    {
        get => Shared.Value.OnIOError;
        set => Shared.Value.OnIOError = value;
    }

    public static Action? onClearedCache
    {
        get => Shared.Value.OnClearedCache;
        set => Shared.Value.OnClearedCache = value;
    }

    /// <summary>Raised when the game must switch to a newer asset version. The argument is true if the major version changed.</summary>
    public static Action<bool>? onUpdateVersion
    {
        get => Shared.Value.OnUpdateVersion;
        set => Shared.Value.OnUpdateVersion = value;
    }

    /// <summary>The asset version in use, "major.minor" or "major.minor.content". Empty until the first request.</summary>
    public static string Version
    {
        get => Shared.Value.Version;
        set => Shared.Value.Version = value;
    }

    public static int MajorVersion => MajorOf(Version);

    /// <summary>Where the assets come from. Without a server address, only the built-in ones are used.</summary>
    public static Config.AssetType Source => Config.server.Length > 0 ? Config.type : Config.AssetType.Resource;

    private static Loader Loader
    {
        get
        {
            if (Shared.Value.Loader is null)
                Initialize();
            return Shared.Value.Loader!;
        }
    }

    /// <summary>Whether the server has announced a version other than the one in use.</summary>
    public static bool CanUpdate() => AssetData.Instance.AssetVersion is { Length: > 0 } announced && announced != Version;

    public static bool IsDifferentMajorVersion() => MajorVersion != AssetData.Instance.AssetMajorVersion;

    /// <summary>The number before the dot, or 0 if there is none.</summary>
    public static int MajorOf(string version) =>
        int.TryParse(version.Split(VersionDelimiter)[0], CultureInfo.InvariantCulture, out var major) ? major : 0;

    /// <summary>Creates the configured loader.</summary>
    public static void Initialize() => ChangeLoader(Source);

    public static void ChangeLoader(Config.AssetType type)
    {
        Shared.Value.Loader?.Dispose();
        Shared.Value.Loader = type == Config.AssetType.AssetBundle ? new AssetBundleLoader() : new Assets.AssetLoader();
    }

    /// <summary>Cancels all requests and unloads all bundles. The next request behaves like the first one after start-up.</summary>
    public static void Terminate() => Loader.Terminate();

    /// <summary>Deletes all downloaded bundles, except those that another program, such as a virus scanner, holds open.</summary>
    public static void ClearCache()
    {
        new BundleCache(Game.Current.Data.Subfolder(AssetBundlePath)).Clear();
        onClearedCache?.Invoke();
    }

    protected override void OnCreated()
    {
        Live.Value = this;
        Initialize();
    }

    private sealed class SharedState : IDisposable
    {
        public Loader? Loader { get; set; }
        public string Version { get; set; } = "";
        public bool IsForceUnloadNextTime { get; set; }
        public Action<string, int>? OnError { get; set; }
        public Action? OnIOError { get; set; }
        public Action? OnClearedCache { get; set; }
        public Action<bool>? OnUpdateVersion { get; set; }

        public void Dispose() => Loader?.Dispose();
    }
}
