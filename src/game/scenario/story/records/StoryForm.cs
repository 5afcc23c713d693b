using Orvane.Assets;

namespace Orvane;

/// <summary>A story scene.</summary>
public abstract class StoryForm : Form
{
    public const string ReleasedCondition = "解放済み";

    /// <summary>All actions, which makes them dependencies of the story. Playing starts at the first.</summary>
    public readonly StoryActionContainers actions = new();

    public readonly string title = "";
    public readonly bool tweetBtnVisible;

    [NonDependency]
    public readonly BannerContainer banner = new();

    /// <summary>The unlock condition as shown to the player.</summary>
    protected readonly string condition = "";

    public StoryActionForm[] Actions => actions.Existing;
    public string Title => title;
    public bool TweetBtnVisible => tweetBtnVisible;
    public BannerForm? Banner => banner.Form;
    public virtual string Condition => condition.Length > 0 ? condition : ReleasedCondition;

    /// <summary>Runs before the first action.</summary>
    public virtual IEnumerator<Wait> WillPlayRoutine()
    {
        yield return Wait.Frame;
    }

    public virtual void OnFinished() { }

    /// <summary>Whether the player has unlocked the story.</summary>
    public virtual bool IsRelease() => true;

    /// <summary>Whether the story follows the win that the chapter has just recorded, which is usually the one that unlocked it.</summary>
    public virtual bool IsReleasePrevious(Chapter chapter) => false;

    /// <summary>Whether winning the chapter counts towards unlocking the story.</summary>
    public virtual bool IsTargetChapter(Chapter chapter) => false;
}

public sealed class StoryContainer : Container<StoryForm>;

public sealed class StoryContainers : Containers<StoryContainer, StoryForm>;
