using Orvane.Assets;

namespace Orvane;

/// <summary>An inner node of the quest tree: a world, an area of a world, or a stage of an area.</summary>
public abstract class StageForm : Form, IQuestChild
{
    private readonly string _description = "";
    private readonly QuestContainer _quest = new();
    private readonly StageContainer _parentStage = new();
    private readonly StageContainers _stages = new();
    private readonly ChapterContainers _chapters = new();

    /// <summary>The chapters unlocked by completing this stage.</summary>
    private readonly ChapterContainers _gainedChapters = new();
    private readonly ChapterReward _chapterReward = new();

    [NonDependency]
    private readonly StoryContainers _stories = new();

    [RefersTo(typeof(StoryForm))]
    private readonly int _firstStoryId;

    [NotSaved]
    private IQuestChild[]? _children;

    public string Description => _description;
    public virtual QuestForm? Quest => _quest.Form;
    public StageForm? ParentStage => _parentStage.Form;
    public StageForm[] Stages => _stages.Existing;
    public ChapterForm[] Chapters => _chapters.Existing;
    public ChapterForm[] GainedChapters => ChapterForm.FilterOpen(_gainedChapters.Existing);
    public StoryForm[] Stories => _stories.Existing;
    public int FirstStoryId => _firstStoryId;

    public ChapterReward ChapterReward => _chapterReward;
    public QuestChildType QuestChildType => QuestChildType.Stage;
    public virtual IQuestChild? Parent => ParentStage ?? (IQuestChild?)Quest;
    public virtual IQuestChild[] Children => _children ??= [.. Chapters, .. Stages];
    public virtual bool IsBelonging => Array.Exists(Children, child => child.IsBelonging);
    public virtual bool IsBoss => false;
    public virtual bool IsComplete(ChapterForm? target = null) => false;
    public virtual bool IsFullComplete() => false;
    public virtual bool InDuration(DateTime day) => Quest?.InDuration(day) ?? false;

    /// <summary>The root of this stage's tree, which is its world.</summary>
    public StageForm FindRoot()
    {
        var stage = this;
        while (stage.ParentStage is { } parent)
            stage = parent;
        return stage;
    }

    /// <summary>The stories of this stage, followed by those of its ancestors.</summary>
    public List<StoryForm> FindStories()
    {
        var stories = new List<StoryForm>();
        for (var stage = this; stage is not null; stage = stage.ParentStage)
            stories.AddRange(stage.Stories);
        return stories;
    }

    public StoryForm? FindFirstStory() => FindStories().Find(story => story.id == _firstStoryId);

    public List<IQuestChild> CalculateBelongingQuestChildren() => QuestUtil.CalculateBelongingQuestChildren(Children);

    /// <summary>The player's progress in every unlocked chapter of this stage and its descendants.</summary>
    public List<Chapter> CalculateBelongingChapters() =>
        [.. Chapters.Select(chapter => chapter.Belonging).OfType<Chapter>(),
            .. Stages.SelectMany(stage => stage.CalculateBelongingChapters())];

    /// <summary>All descendant stages, depth first.</summary>
    public List<StageForm> CalculateBelongingStages() =>
        [.. Stages.SelectMany(stage => stage.CalculateBelongingStages().Prepend(stage))];

    /// <summary>An empty stage is never complete.</summary>
    protected bool AreStagesComplete(ChapterForm? target) =>
        Stages.Length > 0 && Array.TrueForAll(Stages, stage => stage.IsComplete(target));

    /// <inheritdoc cref="AreStagesComplete"/>
    protected bool AreChaptersComplete(ChapterForm? target) =>
        Chapters.Length > 0 && Array.TrueForAll(Chapters, chapter => chapter.IsComplete(target));
}

public sealed class StageContainer : Container<StageForm>;

public sealed class StageContainers : Containers<StageContainer, StageForm>;
