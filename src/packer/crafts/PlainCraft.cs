namespace Orvane.Packing;

/// <summary>Takes over as they are: templates, styles, animators, layers, fonts.</summary>
internal sealed class PlainCraft : Craft
{
<<<<<<< HEAD
    public override bool Takes(Source source) =>
        source is { Folder: "templates" or "styles" or "assets" or "animators", Ending: ".xml" } or { Folder: "fonts", Ending: ".ttf" };
=======
    public override bool Takes(Source source) => source.Ending is ".xml" or ".ttf";
>>>>>>> main

    public override IEnumerable<(string Path, byte[] Data)> Make(Source source, IReadOnlyDictionary<string, Source> all) =>
        [(source.Path, source.Read())];
}
