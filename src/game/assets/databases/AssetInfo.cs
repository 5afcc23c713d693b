namespace Orvane.Assets.Databases;

/// <summary>One asset that the game can load.</summary>
public sealed class AssetInfo
{
    public string name = "";

    /// <summary>The full name of its class.</summary>
    public string type = "";

    /// <summary>What it is found by along with its like: for a record the name of its family in lower case.</summary>
    public string tag = "";

    /// <summary>The bundle that holds it; empty for what came with the program.</summary>
    private readonly string _bundle = "";

    /// <summary>What the asset refers to by name, in the order in which its author wrote it.</summary>
    public string[] dependencies = [];

    [NotSaved]
    private Type? _type;

    public string Bundle => _bundle;

    /// <summary>Whether the asset is of one of the classes; none stands for all.</summary>
    public bool IsOfAny(Type[]? types) =>
        types is null || (_type ??= ReflectionUtil.GetType(type)) is { } own && Array.Exists(types, own.IsAssignableTo);
}
