namespace Orvane.Assets;

/// <summary>
/// How the game calls its assets: a path and an ending that tells the kind, "Battle.prefab", "icons/bomb.png", "ChapterForm.7.asset".
/// </summary>
public static class AssetNames
{
    /// <summary>Characters have two names: one for their motions, one for their picture, which may be that of another character.</summary>
    private static readonly (Type Type, string Ending, string Tag)[] Kinds =
    [
        (typeof(Template), ".prefab", "prefab"),
        (typeof(Sprite), ".png", "sprite"),
        (typeof(Form), ".asset", "form"),
        (typeof(DataAsset), ".asset", "data"),
        (typeof(AudioClip), ".mp3", "audioclip"),
        (typeof(Skin), ".asset", "ss"),
        (typeof(Skin), ".png", "texture"),
    ];

    /// <summary>The name without the ending, as the library has it.</summary>
    public static string StemOf(string assetName) => Path.ChangeExtension(assetName, null);

    /// <summary>Records and settings are loaded by what they have in common, whatever class they are of.</summary>
    public static Type FamilyOf(Type type) =>
        type.IsAssignableTo(typeof(Form)) ? typeof(Form) : type.IsAssignableTo(typeof(DataAsset)) ? typeof(DataAsset) : type;

    /// <summary>Adds the ending of an asset of this type to a name that has none.</summary>
    public static string Complete(string name, Type type)
    {
        var ending = Array.Find(Kinds, kind => kind.Type == FamilyOf(type)).Ending;
        return name.Length == 0 || ending is null || name.EndsWith(ending, StringComparison.Ordinal) ? name : name + ending;
    }

    /// <summary>Every asset that the library has, under each of its names. Records of a family share its name as their tag.</summary>
    public static IEnumerable<(string Name, Type Type, string Tag)> All(Library library)
    {
        foreach (var (type, ending, tag) in Kinds)
        {
            foreach (var stem in library.NamesOf(type))
                yield return (stem + ending, type, type == typeof(Form) ? TagOf(stem.Split('.')[0]) : tag);
        }
    }

    /// <summary>Where in the library an asset of this name stands. Assets of several kinds can share a name.</summary>
    public static IEnumerable<string> PathsOf(Library library, string assetName) =>
        from kind in Kinds
        where assetName.EndsWith(kind.Ending, StringComparison.Ordinal) && library.Has(kind.Type, StemOf(assetName))
        select library.PathOf(kind.Type, StemOf(assetName));

    public static string TagOf(string family) => family.ToLowerInvariant();
}
