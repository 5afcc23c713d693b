using Orvane.Belongings;

namespace Orvane;

/// <summary>What the player knows of the stories.</summary>
public sealed class StoryData : SaveData
{
    private const string SaveKey = "storyData";

    private static readonly Local<StoryData> Own = new(() => Load<StoryData>(SaveKey) ?? new StoryData());

    private readonly StoryBelongings _stories = new();

    private StoryData()
        : base(SaveKey)
    {
    }

    public static StoryData Instance => Own.Value;

    public StoryBelongings Stories => _stories;

    public override void Remove()
    {
        base.Remove();
        Own.Clear();
    }
}
