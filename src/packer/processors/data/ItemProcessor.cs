namespace Orvane.Packing;

/// <summary>
/// Splits a list of built-in items or currencies, such as "items/LimitOvers.json", into one file per item, named as the game
/// loads it: "LimitOvers/Rare".
/// </summary>
internal sealed class ItemProcessor : ContentProcessor
{
    private const string OnlyKind = "Default";

    public override bool Accepts(Source source) => source is { Folder: "items", Extension: ".json" };

    public override IEnumerable<(string Path, byte[] Data)> Process(Source source, IReadOnlyDictionary<string, Source> all)
    {
        var folder = Path.GetFileName(source.Stem);
        foreach (var item in RecordList.Read(source))
        {
            item["kind"] = folder.TrimEnd('s');
            yield return ($"settings/{folder}/{item["type"] ?? OnlyKind}.json", RecordList.Write(item));
        }
    }
}
