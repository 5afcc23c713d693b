/*
 * Finds the exhibits by reflection and opens them in the running game. Open adds the packed
 * templates to the game's library when they are missing, instantiates the common sheet and lets
 * the exhibit build on its canvas.
 */
namespace Orvane.Gallery;

/// <summary>All exhibits, for the gallery window, tests and benchmarks.</summary>
public static class Exhibits
{
    private static readonly Lazy<Package> Templates = new(PackTemplates);

    /// <summary>
    /// Ordinal order by class name keeps the sequence the same under any culture.
    /// </summary>
    public static IReadOnlyList<Exhibit> All { get; } =
    [
        .. typeof(Exhibit).Assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(Exhibit)) && !type.IsAbstract)
            .OrderBy(type => type.Name, StringComparer.Ordinal)
            .Select(type => (Exhibit)Activator.CreateInstance(type)!),
    ];

    /// <summary>Adds an exhibit to the running game's scene and returns its root object.</summary>
    public static GameObject Open(Exhibit exhibit)
    {
        var library = Game.Current.Library;
        // Templates are read from disk once per process, but each new library needs them added.
        if (!library.Has(typeof(Template), "gallery/sheet"))
            library.Add(Templates.Value);
        var root = library.Load<Template>("gallery/sheet").Instantiate();
        exhibit.Build(root.FindDescendant("Canvas")!);
        return root;
    }

    private static Package PackTemplates()
    {
        var root = Path.Combine(AppContext.BaseDirectory, "content");
        // Names are relative with forward slashes on all systems, such as "gallery/sheet.xml".
        return new Package(Directory.EnumerateFiles(root, "*.xml", SearchOption.AllDirectories)
            .Select(file => KeyValuePair.Create(Path.GetRelativePath(root, file).Replace('\\', '/'), File.ReadAllBytes(file))));
    }
}
