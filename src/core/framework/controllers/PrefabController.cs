using System.Reflection;
using Orvane;

namespace Tessel;

/// <summary>
/// A controller tied to a template. Subclasses name the template in a static <c>PrefabName</c> property; the default is the class
/// name.
/// </summary>
public abstract class PrefabController : Controller
{
    public const string DefaultPrefabDirName = "Scenes/Resources";

    public static string PrefabDirPath => DefaultPrefabDirName;

    public string PrefabAssetName => field ??= GetPrefabAssetName(GetType());

    /// <summary>Returns the template name of a controller type. Dots in the name are folder separators.</summary>
    public static string GetPrefabNameDefinedType(Type type)
    {
        var name = GetStaticString(type, "PrefabName");
        if (string.IsNullOrEmpty(name))
        {
            Game.Current.Log.Info("prefabNameProperty is null");
            name = type.Name;
        }
        return name.Replace('.', '/');
    }

    public static string GetPrefabAssetName(Type type) => GetPrefabAssetName(GetPrefabNameDefinedType(type));

    public static string GetPrefabAssetName(string prefabName) => $"{prefabName}.prefab";

    public static string PrefabPath(Type type) => $"{GetPrefabDirPathDefinedType(type)}/{GetPrefabNameDefinedType(type)}";

    public static string? GetPrefabDirPathDefinedType(Type type) => GetStaticString(type, nameof(PrefabDirPath));

    /// <summary>Returns a template's path in the built-in resources: the asset name without its extension.</summary>
    public static string GetPrefabResourcePathName(string assetName)
    {
        var folder = Path.GetDirectoryName(assetName);
        var name = Path.GetFileNameWithoutExtension(assetName);
        return string.IsNullOrEmpty(folder) ? name : $"{folder.Replace('\\', '/')}/{name}";
    }

    public static bool ExistsResourcePrefab(string assetName) => FindResourcePrefab(assetName) is not null;

    internal static Template? FindResourcePrefab(string assetName) =>
        Asset.LoadBuiltIn<Template>(GetPrefabResourcePathName(assetName));

    private static string? GetStaticString(Type type, string property) =>
        type.GetProperty(property, BindingFlags.Static | BindingFlags.Public | BindingFlags.FlattenHierarchy)?.GetValue(null) as string;
}
