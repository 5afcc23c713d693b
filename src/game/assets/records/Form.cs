using System.Diagnostics.CodeAnalysis;

namespace Orvane.Assets;

/// <summary>
/// A record of master data: what the game knows about a unit, a chapter, an item. Records are written in content/records and only
/// read here. A class of records takes its fields from there by their names.
/// </summary>
public abstract class Form : DataAsset
{
    public int id;
    public string displayName = "";

    /// <summary>The checksum that the packer gave the record.</summary>
    public string crc = "";

    public static bool IsValidId(int id) => id > 0;

    /// <summary>Whether the record came undamaged. It takes a while: ask where it matters, not in every frame.</summary>
    public bool IsValid() => Asset.Config.type == Config.AssetType.Resource || IsValidId(id) && crc == Checksum.Of(this);

    /// <summary>Whether a record is missing or gone, so that it must be loaded again.</summary>
    public static bool IsNull([NotNullWhen(false)] Form? form) => !form.IsAlive();

    /// <summary>
    /// "ChapterForm.7.asset": a record is named after the type through which it is referred to, whatever kind of it it is.
    /// </summary>
    public static string GetAssetName(Type type, int id, bool ext = true) => ext ? $"{type.Name}.{id}.asset" : $"{type.Name}.{id}";

    public static string GetAssetName<T>(int id, bool ext = true)
        where T : Form => GetAssetName(typeof(T), id, ext);

    /// <summary>Asks for a record along with everything else that the screen needs. An id that no record can have is passed over.</summary>
    public static void AddToRequest<T>(int id, Asset.DependencyMode dependencyMode)
        where T : Form
    {
        if (IsValidId(id))
            Asset.AddToRequest(GetAssetName<T>(id), dependencyMode);
    }

    /// <inheritdoc cref="AddToRequest{T}(int, Asset.DependencyMode)"/>
    /// <param name="dependencyTypes">Of what the record refers to, only these kinds come along.</param>
    public static void AddToRequest<T>(int id, Asset.DependencyMode dependencyMode, Type[] dependencyTypes)
        where T : Form
    {
        if (IsValidId(id))
            Asset.AddToRequest(GetAssetName<T>(id), dependencyMode, dependencyTypes);
    }

    /// <inheritdoc cref="AddToRequest{T}(int, Asset.DependencyMode)"/>
    public static void AddToRequest<T>(IEnumerable<int> ids, Asset.DependencyMode dependencyMode)
        where T : Form
    {
        foreach (var id in ids)
            AddToRequest<T>(id, dependencyMode);
    }
}
