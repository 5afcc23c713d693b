using System.Xml;
using System.Xml.Linq;

namespace Orvane.Engine;

/// <summary>A parsed template file. The root's attributes, apart from the reserved ones, are its parameters.</summary>
internal sealed class TemplateSource
{
    private static readonly string[] Reserved = ["name", "controller", "view", "frame"];

    public TemplateSource(string name, string file, byte[] text)
    {
        Name = name;
        File = file;
        Root = ContentXml.Read(file, text);
        if (Root.Name.LocalName != "Template")
            throw Fault(Root, "The file must begin with <Template>.");
    }

    public string Name { get; }
    public string File { get; }
    public XElement Root { get; }

    public IEnumerable<XAttribute> Parameters => Root.Attributes().Where(attribute => !Reserved.Contains(attribute.Name.LocalName));

    public ContentException Fault(IXmlLineInfo at, string message) => new(File, at.LineNumber, at.LinePosition, message);
}

internal sealed class TemplateSourceLoader() : AssetLoader<TemplateSource>("templates", ".xml")
{
    public override object Load(Library library, string name, Func<string, byte[]?> read) =>
        new TemplateSource(name, PathOf(name) + Extension, read(Extension)!);
}
