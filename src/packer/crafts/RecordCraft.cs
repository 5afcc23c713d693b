using System.Text.Json;

namespace Orvane.Packing;

/// <summary>
/// Parts the lists of records, "records/&lt;family&gt;/&lt;any name&gt;.json", into one file a record, which is named after family and id.
/// </summary>
internal sealed class RecordCraft : Craft
{
    public override bool Takes(Source source) => source is { Folder: "records", Ending: ".json" };

    public override IEnumerable<(string Path, byte[] Data)> Make(Source source, IReadOnlyDictionary<string, Source> all)
    {
        var family = source.Path.Split('/')[1];
        foreach (var record in Records(source))
        {
            if (!record.TryGetProperty("id", out var id))
                throw source.Fault("A record has no id.");
            yield return ($"records/{family}.{id}.json", JsonSerializer.SerializeToUtf8Bytes(record));
        }
    }

    private static JsonElement[] Records(Source source)
    {
        try
        {
            using var document = JsonDocument.Parse(source.Read(), new JsonDocumentOptions { CommentHandling = JsonCommentHandling.Skip });
            return [.. document.RootElement.Clone().EnumerateArray()];
        }
        catch (JsonException error)
        {
            throw source.Fault(error.Message, (int)(error.LineNumber ?? 0) + 1, (int)(error.BytePositionInLine ?? 0) + 1);
        }
    }
}
