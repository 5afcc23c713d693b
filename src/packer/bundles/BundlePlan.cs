using System.Runtime.CompilerServices;
using Orvane.Apps;
using Orvane.Assets;
using Orvane.Engine;
using Tessel;

namespace Orvane.Packing.Bundles;

/// <summary>
/// Assigns each asset to a bundle, based on its folder and its dependents. Assets needed before the first download ship with the
/// program; see <see cref="Place"/> for the rest. Assets are identified by their paths without extensions.
/// </summary>
internal sealed class BundlePlan
{
    private const string Skins = "characters/skins/";
    private const string Scenes = "pictures/scenes/";

    /// <summary>Folders that ship with the program. The last holds developer screens, which open without an asset request.</summary>
    private static readonly string[] ProgramFolders =
    [
        "animators/", "assets/", "fonts/", "physics/", "pictures/kit/",
        "settings/", "sounds/CV/", "sounds/Sounds/", "styles/", "templates/kit/",
        "templates/Prototype/",
    ];

    private readonly Library _library;
    private readonly HashSet<string> _assets;
    private readonly Dictionary<string, string> _bundleOf = [];
    private readonly Dictionary<string, HashSet<string>> _dependencies = [];

    /// <param name="files">The paths of all packed files.</param>
    public BundlePlan(Library library, IReadOnlyCollection<string> files)
    {
        _library = library;
        var known = library.TypeRegistry.Loaders.SelectMany(loader => library.NamesOf(loader.Type).Select(loader.PathOf)).ToHashSet();
        _assets = [.. files.Select(AssetOf)];
        var withProgram = Closure(_assets.Where(asset => ProgramFolders.Any(folder => asset.StartsWith(folder, StringComparison.Ordinal)))
            .Concat(FirstTemplates()), NeedsOf);

        var stay = new HashSet<string>();
        var parts = _assets.SelectMany(NeedsOf).ToHashSet();
        foreach (var asset in _assets.Except(withProgram))
        {
            var (bundle, stays) = Place(asset, parts.Contains(asset));
            _bundleOf.Add(asset, bundle);
            if (stays)
                stay.Add(bundle);
        }
        var needs =
            _bundleOf.ToLookup(place => place.Value, place => NeedsOf(place.Key).Select(BundleOf).Where(bundle => bundle.Length > 0));
        foreach (var bundle in needs.Select(bundle => bundle.Key))
            _dependencies.Add(
                bundle, [.. Closure([bundle], other => needs[other].SelectMany(others => others)).Where(other => other != bundle)]);
        Onmemory = stay.SelectMany(bundle => _dependencies[bundle].Prepend(bundle)).ToHashSet();
        Files = files.ToLookup(file => BundleOf(AssetOf(file)));

        // An asset may have several files: "unit_001.json", "unit_001.half.png".
        string AssetOf(string file)
        {
            var path = Path.ChangeExtension(file, null);
            return !known.Contains(path) && Path.ChangeExtension(path, null) is var shorter && known.Contains(shorter) ? shorter : path;
        }
    }

    /// <summary>The files of each bundle. Those under the empty name ship with the program.</summary>
    public ILookup<string, string> Files { get; }

    public IEnumerable<string> Bundles => _dependencies.Keys.Order(StringComparer.Ordinal);

    /// <summary>The bundles that stay in memory, including their dependencies.</summary>
    public IReadOnlySet<string> Onmemory { get; }

    /// <summary>The transitive dependencies of a bundle.</summary>
    public IEnumerable<string> DependenciesOf(string bundle) => _dependencies[bundle].Order(StringComparer.Ordinal);

    /// <summary>
    /// Characters and scenes are downloaded on first use, unless a preloaded bundle depends on them. Everything else is downloaded at
    /// start-up.
    /// </summary>
    public bool IsPreload(string bundle) => Onmemory.Contains(bundle)
        || !bundle.StartsWith(NameOf(Skins), StringComparison.Ordinal) && !bundle.StartsWith(NameOf(Scenes), StringComparison.Ordinal);

    /// <summary>The bundle of an asset, or an empty string if it ships with the program.</summary>
    public string BundleOf(string asset) => _bundleOf.GetValueOrDefault(asset, "");

    private static string NameOf(string path) => path.Replace('/', '-').ToLowerInvariant();

    private static HashSet<string> Closure(IEnumerable<string> things, Func<string, IEnumerable<string>> needsOf)
    {
        var all = new HashSet<string>();
        var left = new Stack<string>(things);
        while (left.TryPop(out var thing))
        {
            if (!all.Add(thing))
                continue;
            foreach (var need in needsOf(thing))
                left.Push(need);
        }
        return all;
    }

    /// <summary>
    /// Each screen, scene, character and piece of music has its own bundle, loaded while it is in use, and so has each folder of
    /// templates that screens include. Everything else is small and used from anywhere, so it gets one resident bundle per
    /// folder.
    /// </summary>
    private (string Bundle, bool Stays) Place(string asset, bool isPart)
    {
        var folder = NameOf(asset[..asset.LastIndexOf('/')]);
        switch (asset.Split('/'))
        {
            // The slates with their pieces, and the props of stories, are small and used together.
            case ["pictures", "scenes", var picture] when picture.Split('_') is [("slate" or "prop") and var group, _, ..]:
                return (NameOf(Scenes + group), false);
            case ["characters", "skins", _] or ["pictures", "scenes", _] or ["sounds", _]:
                return (NameOf(asset), false);
            case ["templates", .. var path]:
                var name = string.Join('/', path);
                if (_assets.Contains(Skins + name))
                    return (NameOf(Skins + name), false);
                if (IsScreen(asset))
                    return (NameOf("screens/" + name), false);
                return isPart ? (folder, false) : ("templates", true);
            default:
                return (folder, true);
        }
    }

    private bool IsScreen(string template) =>
        ContentXml.Read(template, _library.Read(template + ".xml")!).Attribute("controller") is { } controller
        && _library.TypeRegistry.FindComponent(controller.Value)?.IsSubclassOf(typeof(PrefabController)) == true;

    /// <summary>The assets loaded along with an asset. For a settings table, also the assets that it references.</summary>
    private IEnumerable<string> NeedsOf(string asset)
    {
        var needs = _library.Dependencies!.DependenciesOf(asset).Where(_assets.Contains);
        if (!asset.StartsWith("settings/", StringComparison.Ordinal)
            || _library.Find<DataAsset>(asset["settings/".Length..]) is not { } table)
            return needs;
        return needs.Concat(Reference.AllIn(table).Select(reference => reference.Target).OfType<ObjectContainer>()
            .SelectMany(target => AssetNames.PathsOf(_library, target.GetAssetName())));
    }

    /// <summary>The application's root template, and the templates of screens whose controllers declare themselves local.</summary>
    private static IEnumerable<string> FirstTemplates() => GameFactory.Types
        .Where(type => type.IsSubclassOf(typeof(PrefabController)) && !type.IsAbstract)
        .Where(type => ((PrefabController)RuntimeHelpers.GetUninitializedObject(type)).IsLocalPrefab)
        .Select(PrefabController.GetPrefabNameDefinedType).Prepend("Application").Select(name => "templates/" + name);
}
