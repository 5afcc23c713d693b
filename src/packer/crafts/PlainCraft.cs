namespace Orvane.Packing;

/// <summary>Takes over as they are: templates, styles, animators, fonts.</summary>
internal sealed class PlainCraft : Craft
{
    public override bool Takes(Source source) =>
        source is { Folder: "templates" or "styles" or "assets" or "animators", Ending: ".xml" } or { Folder: "fonts", Ending: ".ttf" };

    public override IEnumerable<(string Path, byte[] Data)> Make(Source source, IReadOnlyDictionary<string, Source> all) =>
        [(source.Path, source.Read())];
}
