namespace Orvane.Packing;

/// <summary>
/// Splits the record lists, "records/&lt;family&gt;/&lt;any name&gt;.json", into one file per record, named by family and id.
/// </summary>
internal sealed class RecordCraft : Craft
{
    public override bool Takes(Source source) => source is { Folder: "records", Ending: ".json" };

    public override IEnumerable<(string Path, byte[] Data)> Make(Source source, IReadOnlyDictionary<string, Source> all)
    {
        var family = source.Path.Split('/')[1];
        foreach (var record in RecordList.Read(source))
        {
            if (record["id"] is not { } id)
                throw source.Fault("A record has no id.");
            try
            {
                WaveLine.Expand(record);
            }
            catch (FormatException error)
            {
                throw source.Fault($"{family} {id}, {error.Message}", source.LineOf(id.GetValue<int>()));
            }
            yield return ($"records/{family}.{id}.json", RecordList.Write(record));
        }
    }
}
