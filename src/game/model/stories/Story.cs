using Orvane.Belongings;

namespace Orvane;

public enum StoryStateType
{
    Unread = 0,
    Read = 1,

    /// <summary>Read, and its present taken.</summary>
    Received = 2,
}

/// <summary>What the player knows of a story.</summary>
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
