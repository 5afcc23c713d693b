using System.Globalization;
using System.Xml.Linq;

namespace Orvane.Packing;

/// <summary>The drawing of a character, put together from a skin and its bases: what comes later replaces what came before.</summary>
internal sealed class CharacterLooks
{
    private static readonly XNamespace Svg = "http://www.w3.org/2000/svg";

    private readonly Dictionary<XName, XAttribute> _attributes = [];
    private readonly Dictionary<string, XElement> _paints = [];
    private readonly Dictionary<string, XElement> _groups = [];

    /// <summary>How much larger than its rig the character is.</summary>
    public float Scale { get; private set; } = 1;

    /// <summary>The pictures of the parts by their ids: "eyes", "eyes.closed".</summary>
    public IReadOnlyDictionary<string, XElement> Groups => _groups;

    public void Lay(Source source, XElement root)
    {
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

    /// <summary>A drawing of one group alone, where it sits on the standing character.</summary>
    public XElement DrawingOf(XElement group)
    {
        var shown = new XElement(group);
        // A cell is hidden only so that an editor shows the standing character.
        shown.SetAttributeValue("display", null);
        return new XElement(Svg + "svg", _attributes.Values, new XElement(Svg + "defs", _paints.Values), shown);
    }

    private static string Id(Source source, XElement element) =>
        (string?)element.Attribute("id")
        ?? throw source.Fault($"This <{element.Name.LocalName}> needs an id.", ((System.Xml.IXmlLineInfo)element).LineNumber);
}
