using Orvane.Belongings;

namespace Orvane;

/// <summary>The saved read states of the stories.</summary>
public sealed class StoryData() : SingleData<StoryData>("storyData")
{
    private readonly StoryBelongings _stories = new();

    public StoryBelongings Stories => _stories;

    /// <summary>The number of these stories that are released and not yet read.</summary>
    public int GetUnreadCount(IEnumerable<StoryForm> stories) =>
        stories.Count(story => story.IsRelease() && (_stories.Find(story)?.State ?? StoryStateType.Unread) == StoryStateType.Unread);
}
