using System.Xml;
using System.Xml.Linq;

namespace Orvane.Engine;

/// <summary>Reads content that is written as XML.</summary>
public static class ContentXml
{
    /// <summary>The root of the document, whose parts know their lines.</summary>
    /// <param name="file">Names the file when it is no XML.</param>
    public static XElement Read(string file, byte[] data)
    {
        try
        {
            using var stream = new MemoryStream(data);
            return XDocument.Load(stream, LoadOptions.SetLineInfo).Root!;
        }
        catch (XmlException error)
        {
            throw new ContentFault(file, error.LineNumber, error.LinePosition, error.Message);
        }
    }
}
