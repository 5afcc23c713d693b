using Orvane.Belongings;

namespace Orvane;

/// <summary>What the player knows of the stories.</summary>
public sealed class StoryData() : SingleData<StoryData>("storyData")
{
    private readonly StoryBelongings _stories = new();

    public StoryBelongings Stories => _stories;
}
