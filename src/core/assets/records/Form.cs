using System.Diagnostics.CodeAnalysis;

namespace Orvane.Assets;

/// <summary>
/// A read-only record of master data, such as a unit, chapter or item. Records are written in content/records, and their keys
/// fill the subclass's fields by name.
/// </summary>
public abstract class Form : DataAsset
{
    public int id;
    public string displayName = "";

    /// <summary>The checksum computed by the packer.</summary>
    public string crc = "";

    public static bool IsValidId(int id) => id > 0;

    /// <summary>Whether the record matches its checksum. This is slow, so do not call it every frame.</summary>
    public bool IsValid() => Asset.Config.type == Config.AssetType.Resource || IsValidId(id) && crc == Checksum.Of(this);

    /// <summary>Whether a record is null or unloaded, and so must be loaded again.</summary>
    public static bool IsNull([NotNullWhen(false)] Form? form) => !form.IsAlive();

    /// <summary>For example "ChapterForm.7.asset". The name uses the family's type, not the record's subclass.</summary>
    public static string GetAssetName(Type type, int id, bool ext = true) => ext ? $"{type.Name}.{id}.asset" : $"{type.Name}.{id}";

    public static string GetAssetName<T>(int id, bool ext = true)
        where T : Form => GetAssetName(typeof(T), id, ext);

    /// <summary>Adds a record to the next request. Invalid ids are ignored.</summary>
    public static void AddToRequest<T>(int id, Asset.DependencyMode dependencyMode)
        where T : Form
    {
        if (IsValidId(id))
            Asset.AddToRequest(GetAssetName<T>(id), dependencyMode);
    }

    /// <inheritdoc cref="AddToRequest{T}(int, Asset.DependencyMode)"/>
    /// <param name="dependencyTypes">Restricts the request to assets of these types.</param>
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
