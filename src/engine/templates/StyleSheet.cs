namespace Orvane.Engine;

/// <summary>Named sets of attributes. An element's own attributes override those of its style.</summary>
internal sealed class StyleSheet(IReadOnlyDictionary<string, IReadOnlyList<(string Name, string Value, Location Place)>> styles)
{
    public IReadOnlyDictionary<string, IReadOnlyList<(string Name, string Value, Location Place)>> Styles { get; } = styles;
}

internal sealed class StyleSheetLoader() : AssetLoader<StyleSheet>("styles", ".xml")
{
    public override object Load(Library library, string name, Func<string, byte[]?> read)
    {
        var file = PathOf(name) + Extension;
        var styles = new Dictionary<string, IReadOnlyList<(string, string, Location)>>();
        foreach (var element in ContentXml.Read(file, read(Extension)!).Elements("Style"))
        {
            var attributes = element.Attributes()
                .Where(attribute => attribute.Name != "name")
                .Select(attribute => (attribute.Name.LocalName, attribute.Value, Location.Of(file, attribute)))
                .ToArray();
            styles[(string?)element.Attribute("name") ?? ""] = attributes;
        }
        return new StyleSheet(styles);
    }
}
