namespace Orvane.Engine;

/// <summary>Turns packed files into assets of one type. Subclasses are found by reflection and need a parameterless constructor.</summary>
public abstract class AssetLoader
{
    public abstract Type Type { get; }

    /// <summary>The path of an asset's files without extension: "pictures/button".</summary>
    public abstract string PathOf(string name);

    /// <summary>The extension of an asset's main file: ".png".</summary>
    public abstract string Extension { get; }

    /// <summary>Creates the asset. <paramref name="read"/> returns the asset's file with a given extension, or null.</summary>
    public abstract object Load(Library library, string name, Func<string, byte[]?> read);
}

public abstract class AssetLoader<T>(string folder, string extension) : AssetLoader
    where T : class
{
    public sealed override Type Type => typeof(T);
    public sealed override string Extension => extension;

    public sealed override string PathOf(string name) => $"{folder}/{name}";
}
