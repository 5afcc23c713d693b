using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;
using Orvane.Assets;

namespace Orvane.Packing;

/// <summary>Reads and writes the objects of JSON list files. The files may contain comments.</summary>
internal static class RecordList
{
    private static readonly JsonDocumentOptions Reading = new() { CommentHandling = JsonCommentHandling.Skip };
    private static readonly JsonSerializerOptions Writing = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public static JsonObject[] Read(Source source)
    {
        try
        {
            return [.. JsonNode.Parse(source.Read(), documentOptions: Reading)!.AsArray().Select(record => record!.AsObject())];
        }
        catch (JsonException error)
        {
            throw source.Fault(error.Message, (int)(error.LineNumber ?? 0) + 1, (int)(error.BytePositionInLine ?? 0) + 1);
        }
    }

    /// <summary>Adds its checksum to a packed record.</summary>
    public static void AddChecksum(Dictionary<string, byte[]> files, string path, string checksum) =>
        files[path] = [.. Encoding.ASCII.GetBytes($"{{\"{nameof(Form.crc)}\":\"{checksum}\","), .. files[path].AsSpan(1)];

    public static byte[] Write(JsonObject record) => Encoding.UTF8.GetBytes(record.ToJsonString(Writing));
}
