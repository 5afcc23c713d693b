using Orvane.Assets;

namespace Orvane;

public sealed partial class Asset
{
    /// <summary>
    /// Loads an asset by its name with extension ("ball.1.png", "Battle.prefab"), or returns null if it is not available.
    /// </summary>
    public static T? Load<T>(string assetName)
        where T : class, IDestroyable => assetName.Length == 0 ? null : (T?)Loader.Load(typeof(T), assetName);

    /// <summary>Loads a record by its family and id.</summary>
    public static T? Load<T>(int id)
        where T : Form => Load<T>(Form.GetAssetName<T>(id));

    /// <summary>Loads all records of a family.</summary>
    public static IEnumerable<T> LoadAll<T>()
        where T : Form => FindAssetNames<T>().Select(Load<T>).OfType<T>();

    /// <summary>Reads all records of a family now, so that their first use is fast.</summary>
    public static void Preload<T>()
        where T : Form
    {
        foreach (var name in FindAssetNames<T>())
            Load<T>(name);
    }

    /// <summary>Whether the asset exists, loaded or not.</summary>
    public static bool Contains(string assetName) => Loader.Contains(assetName);

    public static bool Contains<T>(int id)
        where T : Form => Contains(Form.GetAssetName<T>(id));

    public static bool IsLoaded(string assetName) => Loader.IsLoaded(assetName);

    /// <summary>Loads an asset that ships with the program, by its path without extension. No request is needed.</summary>
    public static T? LoadBuiltIn<T>(string path)
        where T : class, IDestroyable => Loader.IsBuiltIn(typeof(T), path) ? Game.Current.Library.Find<T>(path) : null;

    /// <summary>The names of all assets that have the tag.</summary>
    public static string[] FindAssetNames(string assetType) => Loader.FindAssetNames(assetType);

    /// <summary>The asset names of all records of a family.</summary>
    public static string[] FindAssetNames<T>()
        where T : Form => FindAssetNames(AssetNames.TagOf(typeof(T).Name));

    /// <summary>The record's dependencies of the given types. Empty when all assets are built in.</summary>
    public static string[] GetDependencies<T>(int id, Type[]? dependencyTypes)
        where T : Form => Loader.GetDependencies(Form.GetAssetName<T>(id), asset => asset.IsOfAny(dependencyTypes));

    /// <inheritdoc cref="GetDependencies{T}(int, Type[])"/>
    public static string[] GetDependencies<T>(int[] ids, Type[]? dependencyTypes)
        where T : Form => [.. ids.SelectMany(id => GetDependencies<T>(id, dependencyTypes))];

    /// <summary>The record's dependencies that have one of the tags.</summary>
    public static string[] GetDependencies<T>(int id, string[] tags)
        where T : Form => Loader.GetDependencies(Form.GetAssetName<T>(id), asset => tags.Contains(asset.tag));

    /// <inheritdoc cref="GetDependencies{T}(int, string[])"/>
    public static string[] GetDependencies<T>(int[] ids, string[] tags)
        where T : Form => [.. ids.SelectMany(id => GetDependencies<T>(id, tags))];
}
