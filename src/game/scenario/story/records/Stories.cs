using Orvane.Assets;

namespace Orvane.Stories;

public sealed class Event : StoryForm;

/// <summary>A story that the home screen plays, with a present at its end.</summary>
public sealed class HomeEvent : StoryForm
{
    private readonly ResourceType _type;
    [ResourceId(nameof(_type), nameof(_rewardValue))]
    private readonly int _rewardId;
    private readonly int _rewardValue;
    private readonly string _message = "";

    public ResourceType Type => _type;
    public int RewardId => _rewardId;
    public int RewardValue => _rewardValue;
    public string Message => _message;
}

/// <summary>A story unlocked by clearing a stage.</summary>
public sealed class QuestProgress : StoryForm
{
    [NonDependency]
    private readonly StageContainer _stage = new();

    public StageForm? Stage => _stage.Form;
    public override string Condition => IsRelease() ? ReleasedCondition : condition;

    public override bool IsRelease() => Stage?.IsComplete() ?? false;

    public override bool IsReleasePrevious(Chapter chapter) =>
        IsRelease() && (chapter.isCompletePreviousStage() || !StoryData.Instance.IsRead(this));

    public override bool IsTargetChapter(Chapter chapter) => Stage is { } stage && chapter.Form?.ParentStage?.id == stage.id;
}

/// <summary>A story unlocked by a number of wins in the given stages.</summary>
public sealed class QuestClearCount : StoryForm
{
    [NonDependency]
    private readonly StageContainers _stages = new();

    private readonly int _clearCount;

    public StageForm[] Stages => _stages.Existing;
    public int ClearCount => _clearCount;
    public override string Condition => IsRelease() ? ReleasedCondition : string.Format(condition, Wins, _clearCount);

    private IEnumerable<Chapter> Chapters => Stages.SelectMany(stage => stage.CalculateBelongingChapters());
    private int Wins => Chapters.Sum(chapter => chapter.CompleteCount);

    public override bool IsRelease() => Wins >= _clearCount;

    public override bool IsReleasePrevious(Chapter chapter) => Wins == _clearCount;

    public override bool IsTargetChapter(Chapter chapter) => Chapters.Any(counted => counted.Id == chapter.Id);
}

/// <summary>A story for developers, which no screen offers.</summary>
public sealed class Test : StoryForm;
