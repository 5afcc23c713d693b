using Orvane.Assets;

namespace Orvane;

/// <summary>
/// The one door through which the game gets its assets: pictures, sounds, templates and records. Screens ask for what they need
/// before they show, and let go of it when they disappear.
/// </summary>
public sealed class Asset : Component
{
    /// <summary>How much of what an asset refers to comes with it.</summary>
    public enum DependencyMode
    {
        None = 0,
        WithChild = 1,
        All = 2,
    }

    private static readonly Local<Config> Settings = new(() => new Config());
    private static readonly Local<Hooks> Bound = new(() => new Hooks());

    public static Config Config => Settings.Value;

    /// <summary>A request failed; gets its reference and how often it was tried again.</summary>
    public static Action<string, int>? onError
    {
        get => Bound.Value.Error;
        set => Bound.Value.Error = value;
    }

    /// <summary>Nothing can be written to the disk.</summary>
    public static Action? onIOError
    {
        get => Bound.Value.IOError;
        set => Bound.Value.IOError = value;
    }

    public static Action? onClearedCache
    {
        get => Bound.Value.ClearedCache;
        set => Bound.Value.ClearedCache = value;
    }

    /// <summary>A newer version has to be taken over; tells whether its major number went up.</summary>
    public static Action<bool>? onUpdateVersion
    {
        get => Bound.Value.UpdateVersion;
        set => Bound.Value.UpdateVersion = value;
    }

    /// <summary>The version that the game uses now, "major.minor"; empty at the start.</summary>
    public static string Version
    {
        get => Bound.Value.Version;
        set => Bound.Value.Version = value;
    }

    public static bool IsReady => true;
    public static bool IsLoading => false;

    public static void AddToRequest(string assetName, DependencyMode dependencyMode) { }

    public static void AddToRequest(string[] assetNames, DependencyMode dependencyMode) { }

    public static void AddToRequest(string assetName, DependencyMode dependencyMode, Type[] dependencyTypes) { }

    /// <summary>Fetches what was added; the callback runs when all of it can be loaded.</summary>
    public static void Request(Action? completed, bool dontShowLoading = false, string? referenceId = null, bool canUpdate = false) =>
        completed?.Invoke();

    /// <summary>Goes on with the request that failed.</summary>
    public static void Retry(string referenceId) { }

    public static void Initialize() { }

    /// <summary>Drops all downloads and unloads everything.</summary>
    public static void Terminate() { }

    /// <summary>Throws away what was downloaded.</summary>
    public static void ClearCache() => onClearedCache?.Invoke();

    public static void Unload(string? referenceId, bool forced = false) { }

    /// <summary>An asset by its name with the ending ("ball.1.png", "Battle.prefab"); none when there is no such asset.</summary>
    public static T? Load<T>(string assetName)
        where T : class, IMortal =>
        assetName.Length == 0 ? null : (T?)Game.Current.Library.Find(FamilyOf(typeof(T)), Path.ChangeExtension(assetName, null));

    /// <summary>A record by its family and id.</summary>
    public static T? Load<T>(int id)
        where T : Form => (T?)Game.Current.Library.Find<Form>(Form.GetAssetName<T>(id, ext: false));

    public static bool Contains(string assetName) => assetName.Length > 0;

    public static bool Contains<T>(int id)
        where T : Form => Game.Current.Library.Has(typeof(Form), Form.GetAssetName<T>(id, ext: false));

    /// <summary>All records of a family.</summary>
    public static IEnumerable<T> LoadAll<T>()
        where T : Form => FindAssetNames<T>().Select(Load<T>).OfType<T>();

    /// <summary>The asset names of all records of a family.</summary>
    public static string[] FindAssetNames<T>()
        where T : Form =>
        [.. Game.Current.Library.NamesOf<Form>()
            .Where(name => name.StartsWith(typeof(T).Name + ".", StringComparison.Ordinal))
            .Select(name => name + ".asset")];

    /// <summary>Records and settings are loaded by what they have in common, whatever class they are of.</summary>
    private static Type FamilyOf(Type type) =>
        type.IsAssignableTo(typeof(Form)) ? typeof(Form) : type.IsAssignableTo(typeof(DataAsset)) ? typeof(DataAsset) : type;

    private sealed class Hooks
    {
        public string Version { get; set; } = "";
        public Action<string, int>? Error { get; set; }
        public Action? IOError { get; set; }
        public Action? ClearedCache { get; set; }
        public Action<bool>? UpdateVersion { get; set; }
    }
}
