using Orvane.Assets;

namespace Orvane;

/// <summary>One step of a story. The packer writes these records from the scripts in content/stories.</summary>
public class StoryActionForm : Form
{
    [NonDependency]
    private readonly StoryContainer story = new();

    private readonly float nextIdleTime;
    [RefersTo(typeof(StoryActionForm))]
    private readonly int nextStoryId;
    private readonly bool isTap;

    public StoryForm? Story => story.Form;

    /// <summary>The pause after the action, in seconds.</summary>
    public float NextIdleTime => nextIdleTime;

    /// <summary>The id of the next action. Below 1, the story ends.</summary>
    public virtual int NextStoryId => nextStoryId;

    /// <summary>Whether the story waits for a tap after the action, with all buttons switched off.</summary>
    public bool IsTap => isTap;

    /// <summary>Called once per play, before the action's first run.</summary>
    public virtual void Initialize() { }

    /// <summary>Performs the action and ends when it is done.</summary>
    public virtual IEnumerator<Wait> ExecuteRoutine()
    {
        yield return Wait.Frame;
    }
}

public sealed class StoryActionContainer : Container<StoryActionForm>;

public sealed class StoryActionContainers : Containers<StoryActionContainer, StoryActionForm>;
