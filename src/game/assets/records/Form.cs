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

    /// <summary>Whether a record is missing or gone, so that it must be loaded again.</summary>
    public static bool IsNull([NotNullWhen(false)] Form? form) => !form.IsAlive();

    /// <summary>
    /// "ChapterForm.7.asset": a record is named after the type through which it is referred to, whatever kind of it it is.
    /// </summary>
    public static string GetAssetName(Type type, int id, bool ext = true) => ext ? $"{type.Name}.{id}.asset" : $"{type.Name}.{id}";

    public static string GetAssetName<T>(int id, bool ext = true)
        where T : Form => GetAssetName(typeof(T), id, ext);
}
