/*
 * Turns a style file into named styles and colours, each with its position in the file so that
 * faults can point there. StyleSheetLoader.Load parses the XML and builds both lists, and
 * StyleSheet then indexes the styles by name.
 */
namespace Orvane.Engine;

/// <summary>A named set of attributes. An element's own attributes override those of its style.</summary>
internal sealed record Style(string Name, Location Location, IReadOnlyList<(string Name, string Value, Location Location)> Attributes);

internal sealed record NamedColor(string Name, Location Location, Color Value);

/// <summary>The styles and colours of one file.</summary>
internal sealed record StyleSheet(IReadOnlyList<Style> Styles, IReadOnlyList<NamedColor> Colors)
{
    /// <summary>
    /// Styles that share a name are all kept, in file order, and an unknown name gives an empty
    /// sequence.
    /// </summary>
    public ILookup<string, Style> StylesByName { get; } = Styles.ToLookup(style => style.Name);
}

internal sealed class StyleSheetLoader() : AssetLoader<StyleSheet>("styles", ".xml")
{
    public override object Load(Library library, string name, Func<string, byte[]?> read)
    {
        var file = PathOf(name) + Extension;
        var root = ContentXml.Read(file, read(Extension)!);
        // The name is split off: name="title" size="12" gives the style title with the single
        // attribute size.
        var styles =
            from element in root.Elements("Style")
            let attributes = element.Attributes()
                .Where(attribute => attribute.Name != "name")
                .Select(attribute => (attribute.Name.LocalName, attribute.Value, Location.Of(file, attribute)))
            select new Style((string?)element.Attribute("name") ?? "", Location.Of(file, element), [.. attributes]);
        var colors =
            from element in root.Elements("Color")
            let location = Location.Of(file, element)
            let value = Color.TryParse((string?)element.Attribute("value") ?? "", out var color)
                ? color
                : throw location.Fault("<Color> requires a value such as \"#4A2C1A\".")
            select new NamedColor((string?)element.Attribute("name") ?? "", location, value);
        // The queries are lazy and run only here, so one invalid colour throws now and no sheet is
        // returned.
        return new StyleSheet([.. styles], [.. colors]);
    }
}
