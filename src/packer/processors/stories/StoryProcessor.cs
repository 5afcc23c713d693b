namespace Orvane.Packing;

/// <summary>Expands a script, "stories/&lt;any name&gt;.story", into the story's record and one record per action.</summary>
internal sealed class StoryProcessor : ContentProcessor
{
    private const string CastPath = "stories/cast.json";

    public override bool Accepts(Source source) => source is { Folder: "stories", Extension: ".story" };

    public override IEnumerable<(string Path, byte[] Data)> Process(Source source, IReadOnlyDictionary<string, Source> all)
    {
        var (story, actions) = new StoryScript(source, new StoryCast(all[CastPath])).Expand();
        return actions.Select(action => ($"records/StoryActionForm.{action["id"]}.json", RecordList.Write(action)))
            .Prepend(($"records/StoryForm.{story["id"]}.json", RecordList.Write(story)));
    }
}
