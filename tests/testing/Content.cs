/*
 * Zips the given texts in memory as UTF-8 and opens the result as a `Package`.
 */
using System.IO.Compression;
using System.Text;
using Orvane.Engine;

namespace Orvane.Testing;

/// <summary>Small content written inside a test.</summary>
public static class Content
{
    public static Package Of(params (string Path, string Text)[] files)
    {
        var stream = new MemoryStream();
        // Disposing the archive writes the zip's directory, so it must happen before the package
        // reads the stream, which stays open.
        using (var archive = new ZipArchive(stream, ZipArchiveMode.Create, leaveOpen: true))
        {
            foreach (var (path, text) in files)
            {
                using var entry = archive.CreateEntry(path).Open();
                entry.Write(Encoding.UTF8.GetBytes(text));
            }
        }
        return new Package(stream);
    }
}
