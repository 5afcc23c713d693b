using Orvane.Assets;

namespace Orvane;

/// <summary>A story scene.</summary>
public abstract class StoryForm : Form
{
    public const string ReleasedCondition = "解放済み";

    public readonly string title = "";
    public readonly bool tweetBtnVisible;
    public readonly BannerContainer banner = new();

    /// <summary>The unlock condition as shown to the player.</summary>
    protected readonly string condition = "";

    public string Title => title;
    public bool TweetBtnVisible => tweetBtnVisible;
    public BannerForm? Banner => banner.Form;
    public virtual string Condition => condition.Length > 0 ? condition : ReleasedCondition;

    /// <summary>Whether the player has unlocked the story.</summary>
    public virtual bool IsRelease() => true;

    /// <summary>Whether the win that the chapter has just recorded is the one that unlocked the story.</summary>
    public virtual bool IsReleasePrevious(Chapter chapter) => false;

    /// <summary>Whether winning the chapter counts towards unlocking the story.</summary>
    public virtual bool IsTargetChapter(Chapter chapter) => false;
}

public sealed class StoryContainer : Container<StoryForm>;

public sealed class StoryContainers : Containers<StoryContainer, StoryForm>;
