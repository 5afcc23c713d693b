namespace Orvane.Packing;

/// <summary>Takes over as they are: templates, styles, animators, layers, fonts.</summary>
internal sealed class PlainCraft : Craft
{
    public override bool Takes(Source source) => source.Ending is ".xml" or ".ttf";

    public override IEnumerable<(string Path, byte[] Data)> Make(Source source, IReadOnlyDictionary<string, Source> all) =>
        [(source.Path, source.Read())];
}
