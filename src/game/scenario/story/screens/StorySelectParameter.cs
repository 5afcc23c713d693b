namespace Orvane;

public sealed class StorySelectParameter : ControllerParameter
{
    public enum BackPage
    {
        ChallengeQuest = 0,
        AreaSelect = 1,
    }

    /// <summary>In display order. The list shows the banner of the first one.</summary>
    public List<StoryForm> stories = [];

    public BackPage backPage;

    /// <summary>Handed back to the screen that <see cref="backPage"/> names.</summary>
    public QuestParameter? questParam;

    public StorySelectParameter() { }

    public StorySelectParameter(List<StoryForm> stories, BackPage backPage, QuestParameter? questParam)
    {
        this.stories = stories;
        this.backPage = backPage;
        this.questParam = questParam;
    }
}
