namespace Orvane.Packing;

/// <summary>
/// Parts the lists of items and currencies that are built into the game, "items/LimitOvers.json", into one file for each kind, under
/// the name by which the game loads it: "LimitOvers/Rare".
/// </summary>
internal sealed class ItemCraft : Craft
{
    private const string OnlyKind = "Default";

    public override bool Takes(Source source) => source is { Folder: "items", Ending: ".json" };

    public override IEnumerable<(string Path, byte[] Data)> Make(Source source, IReadOnlyDictionary<string, Source> all)
    {
        var folder = Path.GetFileName(source.Stem);
        foreach (var item in RecordList.Read(source))
        {
            item["kind"] = folder.TrimEnd('s');
            yield return ($"settings/{folder}/{item["type"] ?? OnlyKind}.json", RecordList.Write(item));
        }
    }
}
