using Orvane.Engine;

namespace Orvane.Packing.Checks;

/// <summary>Reports files that nothing would read because of their extension.</summary>
internal static class FileNameCheck
{
    private static readonly Dictionary<string, string[]> Extensions = new()
    {
        ["animators"] = [".xml"],
        ["assets"] = [".xml"],
        ["characters"] = [".svg", ".json"],
        ["fonts"] = [".ttf", ".txt"],
        ["items"] = [".json"],
        ["physics"] = [".xml"],
        ["pictures"] = [".svg"],
        ["records"] = [".json"],
        ["settings"] = [".json", ".txt"],
        ["slides"] = [".txt"],
        ["sounds"] = [".fx", ".song", ".txt"],
        ["stories"] = [".story", ".json"],
        ["styles"] = [".xml"],
        ["templates"] = [".xml"],
    };

    public static IEnumerable<ContentException> Run(IEnumerable<Source> sources)
    {
        foreach (var source in sources)
        {
            if (Extensions.TryGetValue(source.Folder, out var known) && !known.Contains(source.Extension))
                yield return source.Fault($"The name of a file in {source.Folder} must end in {string.Join(" or ", known)}.");
        }
    }
}
