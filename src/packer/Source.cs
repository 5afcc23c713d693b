using System.Text;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;
using Orvane.Engine;

namespace Orvane.Packing;

/// <summary>A content file, identified by its path relative to content/. If a text is given, it is used instead of the file.</summary>
public sealed record Source(string Path, string? Text = null)
{
    /// <summary>With slashes on every system; the build on Windows lists its files with backslashes.</summary>
    public string Path { get; } = Path.Replace('\\', '/');

    /// <summary>"pictures" of "pictures/kit/tab.svg".</summary>
    public string Folder => Path.Split('/')[0];

    /// <summary>The path without the extension.</summary>
    public string Stem => Path[..^Extension.Length];

    public string Extension => System.IO.Path.GetExtension(Path);

    public byte[] Read() => Text is null ? File.ReadAllBytes(Path) : Encoding.UTF8.GetBytes(Text);

    public XElement ReadXml()
    {
        try
        {
            using var stream = new MemoryStream(Read());
            return XDocument.Load(stream, LoadOptions.SetLineInfo).Root!;
        }
        catch (XmlException error)
        {
            throw Fault(error.Message, error.LineNumber, error.LinePosition);
        }
    }

    /// <summary>The line number of the record with this id.</summary>
    public int LineOf(int id)
    {
        var text = Encoding.UTF8.GetString(Read());
        var match = Regex.Match(text, $"\"id\"\\s*:\\s*{id}\\b");
        return match.Success ? text.AsSpan(0, match.Index).Count('\n') + 1 : 1;
    }

    public ContentException Fault(string message, int line = 1, int column = 1) => new(Path, line, column, message);
}
