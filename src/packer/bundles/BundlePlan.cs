using System.Runtime.CompilerServices;
using Orvane.Assets;
using Orvane.Engine;
using Tessel;

namespace Orvane.Packing.Bundles;

/// <summary>
/// Decides where each asset goes, by where it stands and by what needs it. With the program comes what is needed before anything was
/// downloaded. Screens, scenes, characters and music have a bundle each, which the game holds while it shows them; so have the folders
/// of templates that screens are made of. All else is small and asked for from anywhere: it has one bundle a folder, which stays in
/// memory. Assets go by their paths without endings.
/// </summary>
internal sealed class BundlePlan
{
    private const string Skins = "characters/skins/";
    private const string Templates = "templates/";

    /// <summary>The last one has the screens of developers, who ask for nothing before they open them.</summary>
    private static readonly string[] ProgramFolders =
    [
        "animators/", "assets/", "fonts/", "physics/", "pictures/kit/", "settings/", "sounds/CV/", "sounds/Sounds/", "styles/", "templates/kit/",
        "templates/Prototype/",
    ];

    private static readonly string[] FoldersOfLargeThings = [Skins, "pictures/scenes/"];

    private readonly Library _library;
    private readonly HashSet<string> _assets;
    private readonly HashSet<string> _withProgram = [];
    private readonly HashSet<string> _parts;
    private readonly Dictionary<string, HashSet<string>> _dependencies;

    /// <param name="files">The paths of all packed files.</param>
    public BundlePlan(Library library, IReadOnlyCollection<string> files)
    {
        _library = library;
        var known = library.Code.Loaders.SelectMany(loader => library.NamesOf(loader.Type).Select(loader.PathOf)).ToHashSet();
        _assets = [.. files.Select(AssetOf)];
        _parts = [.. _assets.SelectMany(asset => library.Links!.NeedsOf(asset)).Where(asset => asset.StartsWith(Templates, StringComparison.Ordinal))];
        foreach (var asset in _assets.Where(asset => ProgramFolders.Any(folder => asset.StartsWith(folder, StringComparison.Ordinal))).Concat(FirstTemplates()))
            Take(asset, _withProgram, NeedsOf);

        var bundles = _assets.Except(_withProgram).GroupBy(BundleOf).ToDictionary(bundle => bundle.Key, bundle => bundle.SelectMany(NeedsOf)
            .Where(need => !_withProgram.Contains(need)).Select(BundleOf).Where(other => other != bundle.Key).ToHashSet());
        _dependencies = bundles.Keys.ToDictionary(bundle => bundle, bundle =>
        {
            var all = new HashSet<string>();
            Take(bundle, all, other => bundles[other]);
            all.Remove(bundle);
            return all;
        });
        Onmemory = _assets.Except(_withProgram).Where(asset => !IsHeld(asset)).Select(BundleOf)
            .SelectMany(bundle => _dependencies[bundle].Prepend(bundle)).ToHashSet();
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
    public string BundleOf(string asset)
    {
        if (_withProgram.Contains(asset))
            return "";
        if (asset.StartsWith("records/", StringComparison.Ordinal))
            return "records";
        if (SkinOf(asset) is { } skin)
            return NameOf(skin);
        if (IsScreen(asset))
            return NameOf("screens/" + asset[Templates.Length..]);
        if (asset.StartsWith(Templates, StringComparison.Ordinal) && !_parts.Contains(asset))
            return "templates";
        return NameOf(IsAlone(asset) ? asset : asset[..asset.LastIndexOf('/')]);
    }

    private static string NameOf(string path) => path.Replace('/', '-').ToLowerInvariant();

    private static void Take(string thing, HashSet<string> all, Func<string, IEnumerable<string>> needsOf)
    {
        if (!all.Add(thing))
            return;
        foreach (var need in needsOf(thing))
            Take(need, all, needsOf);
    }

    /// <summary>A character's template goes with it.</summary>
    private string? SkinOf(string asset) =>
        asset.StartsWith(Templates, StringComparison.Ordinal) && Skins + asset[Templates.Length..] is var skin && _assets.Contains(skin) ? skin : null;

    /// <summary>Whether the asset is held only by who shows it.</summary>
    private bool IsHeld(string asset) => IsAlone(asset) || SkinOf(asset) is not null || IsScreen(asset) || _parts.Contains(asset);

    private static bool IsAlone(string asset) =>
        FoldersOfLargeThings.Any(folder => asset.StartsWith(folder, StringComparison.Ordinal)) || asset.Split('/') is ["sounds", _];

    private bool IsScreen(string asset) => asset.StartsWith(Templates, StringComparison.Ordinal)
        && ContentXml.Read(asset, _library.Read(asset + ".xml")!).Attribute("controller") is { } controller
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
        .Select(PrefabController.GetPrefabNameDefinedType).Prepend("Application").Select(name => Templates + name);
}
