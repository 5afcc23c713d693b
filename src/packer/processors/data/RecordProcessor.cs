namespace Orvane.Packing;

/// <summary>
/// Splits the record lists, "records/&lt;family&gt;/&lt;any name&gt;.json", into one file per record, named by family and id.
/// </summary>
internal sealed class RecordProcessor : ContentProcessor
{
    public override bool Accepts(Source source) => source is { Folder: "records", Extension: ".json" };

    public override IEnumerable<(string Path, byte[] Data)> Process(Source source, IReadOnlyDictionary<string, Source> all)
    {
        var family = source.Path.Split('/')[1];
        var ids = new HashSet<int>();
        foreach (var record in RecordList.Read(source))
        {
            if (record["id"] is not { } id)
                throw source.Fault("A record has no id.");
            if (!ids.Add(id.GetValue<int>()))
                throw source.Fault($"There are two {family} {id}.", source.LineOf(id.GetValue<int>()));
            try
            {
                WaveShorthand.Expand(record);
            }
            catch (FormatException error)
            {
                throw source.Fault($"{family} {id}, {error.Message}", source.LineOf(id.GetValue<int>()));
            }
            yield return ($"records/{family}.{id}.json", RecordList.Write(record));
        }
    }
}
