using Orvane.Belongings;

namespace Orvane;

/// <summary>The states of the stories. Never saved: every full synchronisation refills them from the server.</summary>
public sealed class StoryData() : SingleData<StoryData>("storyData")
{
    private readonly StoryBelongings _stories = new();

    public StoryBelongings Stories => _stories;

    /// <summary>The number of these stories that are released and not yet read.</summary>
    public int GetUnreadCount(IEnumerable<StoryForm> stories) => stories.Count(story => !IsRead(story) && story.IsRelease());

    public bool IsRead(StoryForm story) => _stories.Find(story) is { State: not StoryStateType.Unread };

    public bool IsReceived(StoryForm story) => _stories.Find(story) is { State: StoryStateType.Received };

    public void Set(StoryForm story, StoryStateType state)
    {
        if (_stories.Find(story) is { } known)
            known.Set(state);
        else
            _stories.Add(new Story(story.id, state));
    }
}
