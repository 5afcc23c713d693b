using System.Xml;
using System.Xml.Linq;

namespace Orvane;

/// <summary>
/// Templates and sprites that any screen can look up by name. They are collected from all files in content/assets:
/// <c>&lt;Asset name="GradeSprites" sprites="icons/grade_g icons/grade_f"/&gt;</c>.
/// </summary>
public sealed class GlobalAssets
{
    private static readonly Local<GlobalAssets> Shared = new(() => new GlobalAssets());

    private readonly UIAssets _assets = new();

    private GlobalAssets()
    {
        var library = Game.Current.Library;
        foreach (var asset in library.NamesOf<AssetSheet>().SelectMany(name => library.Load<AssetSheet>(name).Assets))
            _assets.Add(asset);
    }

    public static GlobalAssets Instance => Shared.Value;

    public static T? GetAsset<T>(string name)
        where T : class => Instance._assets.GetAsset<T>(name);

    public static T[]? GetAssetArray<T>(string name)
        where T : class => Instance._assets.GetAssetArray<T>(name);

    /// <summary>One entry of a sprite table that must exist.</summary>
    public static Sprite GetSprite(string table, int index) => GetAssetArray<Sprite>(table)![index];

    /// <summary>Instantiates a template that must exist and returns the component on its root.</summary>
    public static T Instantiate<T>(string name, GameObject? parent)
        where T : Component => GetAsset<Template>(name)!.Instantiate(parent).Get<T>()!;

    /// <summary>Reports unresolved references and duplicate names.</summary>
    public static List<ContentException> Check(Library library)
    {
        var faults = new List<ContentException>();
        var known = new HashSet<string>();
        foreach (var name in library.NamesOf<AssetSheet>())
        {
            try
            {
                faults.AddRange(library.Load<AssetSheet>(name).Assets.Where(asset => !known.Add(asset.name))
                    .Select(asset => new ContentException($"assets/{name}.xml", 1, 1, $"The asset name \"{asset.name}\" is used twice.")));
            }
            catch (ContentException fault)
            {
                faults.Add(fault);
            }
        }
        return faults;
    }

    /// <summary>Discards the table after its assets were unloaded. It is read again on next use.</summary>
    public static void Clear() => Shared.Clear();
}

/// <summary>One file of named assets.</summary>
public sealed record AssetSheet(IReadOnlyList<UIAssets.Asset> Assets);

public sealed class AssetSheetLoader() : AssetLoader<AssetSheet>("assets", ".xml")
{
    public override object Load(Library library, string name, Func<string, byte[]?> read)
    {
        var file = PathOf(name) + Extension;
        var assets = new List<UIAssets.Asset>();
        foreach (var element in ContentXml.Read(file, read(Extension)!).Elements("Asset"))
        {
            assets.Add(new UIAssets.Asset
            {
                name = (string?)element.Attribute("name") ?? "",
                templates = Find<Template>(element.Attribute("templates")),
                sprites = Find<Sprite>(element.Attribute("sprites")),
            });
        }
        return new AssetSheet(assets);

        T[] Find<T>(XAttribute? names)
        {
            if (names is null)
                return [];
            if (Values.TryParse(names.Value, typeof(T[]), library, out var found))
                return (T[])found!;
            IXmlLineInfo place = names;
            throw new ContentException(
                file, place.LineNumber, place.LinePosition, $"\"{names.Value}\" refers to an asset that does not exist.");
        }
    }
}
