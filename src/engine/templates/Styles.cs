namespace Orvane.Engine;

/// <summary>Looks up the styles and named colours of all style sheets, which share one namespace.</summary>
public static class Styles
{
    /// <summary>The named colour, such as "ink", or null if no style sheet defines it.</summary>
    public static Color? FindColor(Library library, string name) =>
        Sheets(library).SelectMany(sheet => sheet.Colors).FirstOrDefault(color => color.Name == name)?.Value;

    /// <summary>Reports unreadable style sheets and names that are defined twice.</summary>
    public static IReadOnlyList<ContentException> Check(Library library)
    {
        try
        {
            return
            [
                .. Duplicates("style", Sheets(library).SelectMany(sheet => sheet.Styles).Select(style => (style.Name, style.Location))),
                .. Duplicates("colour", Sheets(library).SelectMany(sheet => sheet.Colors).Select(color => (color.Name, color.Location))),
            ];
        }
        catch (ContentException fault)
        {
            return [fault];
        }
    }

    internal static IEnumerable<StyleSheet> Sheets(Library library) => library.NamesOf<StyleSheet>().Select(library.Load<StyleSheet>);

    private static IEnumerable<ContentException> Duplicates(string kind, IEnumerable<(string Name, Location Location)> definitions) =>
        from definition in definitions
        group definition.Location by definition.Name into locations
        let first = locations.First()
        from duplicate in locations.Skip(1)
        select duplicate.Fault($"The {kind} \"{locations.Key}\" is already defined in {first.File}, line {first.Line}.");
}
