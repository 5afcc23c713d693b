using Orvane.Belongings;

namespace Orvane;

/// <summary>The saved read states of the stories.</summary>
public sealed class StoryData() : SingleData<StoryData>("storyData")
{
    private readonly StoryBelongings _stories = new();

    public StoryBelongings Stories => _stories;
}
