using Orvane.Belongings;

namespace Orvane;

public enum StoryStateType
{
    Unread = 0,
    Read = 1,

    /// <summary>Read, and its reward has been received.</summary>
    Received = 2,
}

/// <summary>The player's read state of a story.</summary>
public sealed class Story : FormAccessible<StoryContainer, StoryForm>
{
    private StoryStateType _state;

    public Story() { }

    public Story(int id, StoryStateType state)
    {
        Id = id;
        _state = state;
    }

    public StoryStateType State => _state;

    public void Set(StoryStateType state) => _state = state;
}
