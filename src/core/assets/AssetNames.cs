namespace Orvane.Assets;

/// <summary>
/// Asset names are a path plus an extension that identifies the kind: "Battle.prefab", "icons/bomb.png", "ChapterForm.7.asset".
/// </summary>
public static class AssetNames
{
    /// <summary>A character has two names: one for its animations and one for its texture, which characters can share.</summary>
    private static readonly (Type Type, string Extension, string Tag)[] Kinds =
    [
        (typeof(Template), ".prefab", "prefab"),
        (typeof(Sprite), ".png", "sprite"),
        (typeof(Form), ".asset", "form"),
        (typeof(DataAsset), ".asset", "data"),
        (typeof(AudioClip), ".mp3", "audioclip"),
        (typeof(Skin), ".asset", "ss"),
        (typeof(Skin), ".png", "texture"),
    ];

    /// <summary>The name without its extension, as the library uses it.</summary>
    public static string StemOf(string assetName) => Path.ChangeExtension(assetName, null);

    /// <summary>The type an asset is loaded as: records and settings use their common base class.</summary>
    public static Type FamilyOf(Type type) =>
        type.IsAssignableTo(typeof(Form)) ? typeof(Form) : type.IsAssignableTo(typeof(DataAsset)) ? typeof(DataAsset) : type;

    /// <summary>Appends the extension for this asset type if the name lacks it.</summary>
    public static string WithExtension(string name, Type type)
    {
        var extension = Array.Find(Kinds, kind => kind.Type == FamilyOf(type)).Extension;
        return name.Length == 0 || extension is null || name.EndsWith(extension, StringComparison.Ordinal) ? name : name + extension;
    }

    /// <summary>Every asset in the library, under each of its names. A record's tag is its family name.</summary>
    public static IEnumerable<(string Name, Type Type, string Tag)> All(Library library)
    {
        foreach (var (type, extension, tag) in Kinds)
        {
            foreach (var stem in library.NamesOf(type))
                yield return (stem + extension, type, type == typeof(Form) ? TagOf(stem.Split('.')[0]) : tag);
        }
    }

    /// <summary>The library paths of the assets with this name. Assets of different kinds can share a name.</summary>
    public static IEnumerable<string> PathsOf(Library library, string assetName) =>
        from kind in Kinds
        where assetName.EndsWith(kind.Extension, StringComparison.Ordinal) && library.Has(kind.Type, StemOf(assetName))
        select library.PathOf(kind.Type, StemOf(assetName));

    public static string TagOf(string family) => family.ToLowerInvariant();
}
