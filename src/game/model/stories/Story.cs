using Orvane.Assets;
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
public sealed class Story : IFormAccessible
{
    private readonly StoryContainer _form = new();
    private StoryStateType _state;

    public Story() { }

    public Story(int id, StoryStateType state)
    {
        Id = id;
        _state = state;
    }

    public int Id
    {
        get => _form.Id;
        set => _form.Set(value);
    }

    public StoryForm? Form
    {
        get => _form.Form;
        set => _form.Set(value);
    }

    public Form? BelongingForm
    {
        get => Form;
        set => Form = value as StoryForm;
    }

    public StoryStateType State => _state;

    public void Set(StoryStateType state) => _state = state;
}
