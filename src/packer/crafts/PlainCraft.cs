namespace Orvane.Packing;

/// <summary>Copies files unchanged: templates, styles, animators, rigs, layers, settings and fonts.</summary>
internal sealed class PlainCraft : Craft
{
    public override bool Takes(Source source) =>
        source is { Ending: ".xml" or ".ttf" } or { Folder: "settings" } or { Folder: "characters", Ending: ".json" };

    public override IEnumerable<(string Path, byte[] Data)> Make(Source source, IReadOnlyDictionary<string, Source> all) =>
        [(source.Path, source.Read())];
}
