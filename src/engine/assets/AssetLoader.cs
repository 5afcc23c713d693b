namespace Orvane.Engine;

/// <summary>
/// Turns packed files into assets of one type. Every class that derives from it is found by itself; it needs a constructor without
/// parameters.
/// </summary>
public abstract class AssetLoader
{
    public abstract Type Type { get; }

    /// <summary>Where the files of an asset of this name begin, without the dot: "pictures/button".</summary>
    public abstract string PathOf(string name);

    /// <summary>The end of the path that every asset of the type has: ".png".</summary>
    public abstract string Ending { get; }

    /// <summary>Makes the asset. The files that belong to it are read through <paramref name="read"/>, by their endings.</summary>
    public abstract object Load(Library library, string name, Func<string, byte[]?> read);
}

public abstract class AssetLoader<T>(string folder, string ending) : AssetLoader
    where T : class
{
    public sealed override Type Type => typeof(T);
    public sealed override string Ending => ending;

    public sealed override string PathOf(string name) => $"{folder}/{name}";
}
