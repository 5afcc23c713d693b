namespace Orvane.Packing;

/// <summary>Copies files unchanged: styles, animators, rigs, layers, settings and fonts.</summary>
internal sealed class CopyProcessor : ContentProcessor
{
    public override bool Accepts(Source source) =>
        source is { Extension: ".xml" or ".ttf", Folder: not "templates" }
            or { Folder: "settings" }
            or { Folder: "characters", Extension: ".json" };

    public override IEnumerable<(string Path, byte[] Data)> Process(Source source, IReadOnlyDictionary<string, Source> all) =>
        [(source.Path, source.Read())];
}
