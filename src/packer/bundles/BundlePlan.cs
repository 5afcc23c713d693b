using System.Runtime.CompilerServices;
using Orvane.Assets;
using Orvane.Engine;
using Tessel;

namespace Orvane.Packing.Bundles;

/// <summary>
/// Decides where each asset goes, by where it stands and by what needs it. With the program comes what is needed before anything was
/// downloaded; see <see cref="Place"/> for the rest. Assets go by their paths without endings.
/// </summary>
internal sealed class BundlePlan
{
    private const string Skins = "characters/skins/";

    /// <summary>The last one has the screens of developers, who ask for nothing before they open them.</summary>
    private static readonly string[] ProgramFolders =
    [
        "animators/", "assets/", "fonts/", "physics/", "pictures/kit/", "settings/", "sounds/CV/", "sounds/Sounds/", "styles/", "templates/kit/",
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
        var known = library.Code.Loaders.SelectMany(loader => library.NamesOf(loader.Type).Select(loader.PathOf)).ToHashSet();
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
        var needs = _bundleOf.ToLookup(place => place.Value, place => NeedsOf(place.Key).Select(BundleOf).Where(bundle => bundle.Length > 0));
        foreach (var bundle in needs.Select(bundle => bundle.Key))
            _dependencies.Add(bundle, [.. Closure([bundle], other => needs[other].SelectMany(others => others)).Where(other => other != bundle)]);
        Onmemory = stay.SelectMany(bundle => _dependencies[bundle].Prepend(bundle)).ToHashSet();
        Files = files.ToLookup(file => BundleOf(AssetOf(file)));

        // An asset may have several files: "unit_001.json", "unit_001.half.png".
        string AssetOf(string file)
        {
            var path = Path.ChangeExtension(file, null);
            return !known.Contains(path) && Path.ChangeExtension(path, null) is var shorter && known.Contains(shorter) ? shorter : path;
        }
    }

    /// <summary>The files of each bundle; those without one come with the program.</summary>
    public ILookup<string, string> Files { get; }

    public IEnumerable<string> Bundles => _dependencies.Keys.Order(StringComparer.Ordinal);

    /// <summary>The bundles that stay in memory. What they can't do without stays too.</summary>
    public IReadOnlySet<string> Onmemory { get; }

    /// <summary>Everything that a bundle can't do without.</summary>
    public IEnumerable<string> DependenciesOf(string bundle) => _dependencies[bundle].Order(StringComparer.Ordinal);

    /// <summary>Characters come when they are first seen, all else at the start.</summary>
    public bool IsPreload(string bundle) => Onmemory.Contains(bundle) || !bundle.StartsWith(NameOf(Skins), StringComparison.Ordinal);

    /// <summary>The bundle of an asset; empty for what comes with the program.</summary>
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
    /// Screens, scenes, characters and music have a bundle each, which the game holds while it shows them; so have the folders of templates
    /// that screens are made of. All else is small and asked for from anywhere: it has one bundle a folder, which stays in memory.
    /// </summary>
    private (string Bundle, bool Stays) Place(string asset, bool isPart)
    {
        var folder = NameOf(asset[..asset.LastIndexOf('/')]);
        switch (asset.Split('/'))
        {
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
        && _library.Code.FindComponent(controller.Value)?.IsSubclassOf(typeof(PrefabController)) == true;

    /// <summary>What the asset was made of; for a table of settings also what it names.</summary>
    private IEnumerable<string> NeedsOf(string asset)
    {
        var needs = _library.Links!.NeedsOf(asset).Where(_assets.Contains);
        if (!asset.StartsWith("settings/", StringComparison.Ordinal) || _library.Find<DataAsset>(asset["settings/".Length..]) is not { } table)
            return needs;
        return needs.Concat(Reference.AllIn(table).Select(reference => reference.Target).OfType<ObjectContainer>()
            .SelectMany(target => AssetNames.PathsOf(_library, target.GetAssetName())));
    }

    /// <summary>The game stands on the first one; the others belong to screens that say themselves that they come with the program.</summary>
    private static IEnumerable<string> FirstTemplates() => typeof(PrefabController).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(PrefabController)) && !type.IsAbstract)
        .Where(type => ((PrefabController)RuntimeHelpers.GetUninitializedObject(type)).IsLocalPrefab)
        .Select(PrefabController.GetPrefabNameDefinedType).Prepend("Application").Select(name => "templates/" + name);
}
