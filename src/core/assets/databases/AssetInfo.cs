namespace Orvane.Assets.Databases;

/// <summary>One asset that the game can load.</summary>
public sealed class AssetInfo
{
    public string name = "";

    /// <summary>The full name of its class.</summary>
    public string type = "";

    /// <summary>Groups assets for lookup. For a record, its family name in lower case.</summary>
    public string tag = "";

    /// <summary>The bundle that contains the asset, or empty for a built-in asset.</summary>
    private readonly string _bundle = "";

    /// <summary>The names of the assets it refers to, in source order.</summary>
    public string[] dependencies = [];

    [NotSaved]
    private Type? _type;

    public string Bundle => _bundle;

    /// <summary>Whether the asset is of one of the types. Null matches every type.</summary>
    public bool IsOfAny(Type[]? types) =>
        types is null || (_type ??= ReflectionUtil.GetType(type)) is { } own && Array.Exists(types, own.IsAssignableTo);
}
