namespace Orvane.Packing;

/// <summary>Packs templates under their names, which lets them be grouped in one folder per screen family.</summary>
internal sealed class TemplateProcessor : ContentProcessor
{
    /// <summary>
    /// The root's "name" attribute if it has one, otherwise the path below templates/. A template with a controller leaves out its
    /// lower-case family folder: "home/Home.xml" is "Home".
    /// </summary>
    public static string NameOf(Source source)
    {
        var root = source.ReadXml();
        var path = source.Stem["templates/".Length..];
        var isScreenInFamily = root.Attribute("controller") is not null && char.IsLower(path[0]);
        return (string?)root.Attribute("name") ?? (isScreenInFamily ? path.Split('/', 2)[^1] : path);
    }

    public override bool Accepts(Source source) => source is { Folder: "templates", Extension: ".xml" };

    public override IEnumerable<(string Path, byte[] Data)> Process(Source source, IReadOnlyDictionary<string, Source> all) =>
        [($"templates/{NameOf(source)}.xml", source.Read())];
}
