using System.Collections.Immutable;
using System.Globalization;
using Orvane.Assets;

namespace Orvane;

/// <summary>
/// The one door through which the game gets its assets: pictures, sounds, templates and records. Screens ask for what they need
/// before they show, and let go of it when they disappear.
/// </summary>
public sealed partial class Asset : Component
{
    /// <summary>The folder in which downloaded bundles are kept.</summary>
    public const string AssetBundlePath = "AssetBundles";

    /// <summary>What stands before the bytes of each part of a bundle that the server has in parts.</summary>
    public static readonly ImmutableArray<byte> DevidedBundleHeader = [5, 1];

    private static readonly LiveInstance<Asset> Live = new();
    private static readonly Local<Layer> Shared = new(() => new Layer());

    public static Asset? Instance => Live.Value;
    public static bool IsEnable => Instance is not null;
    public static Config Config => Config.Load();

    /// <summary>A request failed; gets its reference and how many failed before it.</summary>
    public static Action<string, int>? onError
    {
        get => Shared.Value.OnError;
        set => Shared.Value.OnError = value;
    }

    /// <summary>Nothing can be written to the disk.</summary>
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

    /// <summary>A newer version has to be taken over; tells whether its major number went up.</summary>
    public static Action<bool>? onUpdateVersion
    {
        get => Shared.Value.OnUpdateVersion;
        set => Shared.Value.OnUpdateVersion = value;
    }

    /// <summary>The version that the game uses now, "major.minor"; empty at the start.</summary>
    public static string Version
    {
        get => Shared.Value.Version;
        set => Shared.Value.Version = value;
    }

    public static int MajorVersion => MajorOf(Version);

    private static Loader Loader
    {
        get
        {
            if (Shared.Value.Loader is null)
                Initialize();
            return Shared.Value.Loader!;
        }
    }

    /// <summary>Whether the server has announced another version than the one in use.</summary>
    public static bool CanUpdate() => AssetData.Instance.AssetVersion is { Length: > 0 } announced && announced != Version;

    public static bool IsDifferentMajorVersion() => MajorVersion != AssetData.Instance.AssetMajorVersion;

    /// <summary>The whole number before the dot; 0 when there is none.</summary>
    public static int MajorOf(string version) => int.TryParse(version.Split('.')[0], CultureInfo.InvariantCulture, out var major) ? major : 0;

    /// <summary>Begins to get assets in the way that the settings name. Without a server everything must be built in.</summary>
    public static void Initialize() => ChangeLoader(Config.server.Length > 0 ? Config.type : Config.AssetType.Resource);

    /// <summary>Begins to get assets in another way.</summary>
    public static void ChangeLoader(Config.AssetType type)
    {
        Shared.Value.Loader?.Dispose();
        Shared.Value.Loader = type == Config.AssetType.AssetBundle ? new AssetBundleLoader() : new Assets.AssetLoader();
    }

    /// <summary>Drops all requests and unloads everything that was fetched. The next request begins as after the start.</summary>
    public static void Terminate() => Loader.Terminate();

    /// <summary>Throws away what was downloaded.</summary>
    public static void ClearCache()
    {
        Game.Current.Data.Below(AssetBundlePath).Delete();
        onClearedCache?.Invoke();
    }

    protected override void OnCreated()
    {
        Live.Value = this;
        Initialize();
    }

    private sealed class Layer : IDisposable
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
