using System.Globalization;
using System.Xml.Linq;

namespace Orvane.Packing;

/// <summary>
/// The SVG of a character, merged from a skin and its bases; later definitions replace earlier ones. A group can embed an
/// existing picture with <c>data-picture="icons/coin"</c>.
/// </summary>
internal sealed class CharacterSvg
{
    private static readonly XNamespace Svg = "http://www.w3.org/2000/svg";

    private readonly Dictionary<XName, XAttribute> _attributes = [];
    private readonly Dictionary<string, XElement> _paints = [];
    private readonly Dictionary<string, XElement> _groups = [];

    /// <summary>The character's size relative to its rig.</summary>
    public float Scale { get; private set; } = 1;

    /// <summary>The SVG groups of the parts by id, such as "eyes" and "eyes.closed".</summary>
    public IReadOnlyDictionary<string, XElement> Groups => _groups;

    /// <summary>The pictures that a skin embeds.</summary>
    public static IEnumerable<Source> PicturesIn(Source source, XElement root, IReadOnlyDictionary<string, Source> all) =>
        EmbeddingGroups(root).Select(user => PictureOf(source, user, all));

    public void Merge(Source source, XElement root, IReadOnlyDictionary<string, Source> all)
    {
        foreach (var user in EmbeddingGroups(root).ToArray())
        {
            // Reset the stroke that the embedded picture would otherwise inherit from the skin.
            user.Add(new XElement(
                Svg + "g", new XAttribute("stroke", "none"), new XAttribute("stroke-width", 1), new XAttribute("stroke-linejoin", "miter"),
                new XAttribute("stroke-linecap", "butt"), PictureOf(source, user, all).ReadXml().Elements()));
        }
        foreach (var attribute in root.Attributes().Where(attribute => !attribute.IsNamespaceDeclaration))
        {
            if (attribute.Name == "data-scale")
                Scale = float.Parse(attribute.Value, CultureInfo.InvariantCulture);
            else if (attribute.Name != "viewBox" && !attribute.Name.LocalName.StartsWith("data-", StringComparison.Ordinal))
                _attributes[attribute.Name] = attribute;
        }
        foreach (var paint in root.Elements(Svg + "defs").Elements())
            _paints[Id(source, paint)] = paint;
        foreach (var group in root.Elements(Svg + "g"))
            _groups[Id(source, group)] = group;
    }

    /// <summary>An SVG of one group alone, at its position in the rest pose.</summary>
    public XElement DrawingOf(XElement group)
    {
        var shown = new XElement(group);
        // Alternative cells are hidden in the source only so that an SVG editor shows the rest pose.
        shown.SetAttributeValue("display", null);
        return new XElement(Svg + "svg", _attributes.Values, new XElement(Svg + "defs", _paints.Values), shown);
    }

    private static IEnumerable<XElement> EmbeddingGroups(XElement root) =>
        root.Descendants(Svg + "g").Where(group => group.Attribute("data-picture") is not null);

    private static Source PictureOf(Source source, XElement user, IReadOnlyDictionary<string, Source> all)
    {
        var name = user.Attribute("data-picture")!.Value;
        return all.GetValueOrDefault($"pictures/{name}.svg")
            ?? throw source.Fault($"There is no picture \"{name}\".", ((System.Xml.IXmlLineInfo)user).LineNumber);
    }

    private static string Id(Source source, XElement element) =>
        (string?)element.Attribute("id")
        ?? throw source.Fault($"This <{element.Name.LocalName}> needs an id.", ((System.Xml.IXmlLineInfo)element).LineNumber);
}
