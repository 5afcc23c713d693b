using System.Xml;
using System.Xml.Linq;

namespace Orvane.Engine;

/// <summary>Reads XML content files.</summary>
public static class ContentXml
{
    /// <summary>Parses the document with line information and returns its root.</summary>
    /// <param name="file">The file name for error messages.</param>
    public static XElement Read(string file, byte[] data)
    {
        try
        {
            using var stream = new MemoryStream(data);
            return XDocument.Load(stream, LoadOptions.SetLineInfo).Root!;
        }
        catch (XmlException error)
        {
            throw new ContentException(file, error.LineNumber, error.LinePosition, error.Message);
        }
    }
}
