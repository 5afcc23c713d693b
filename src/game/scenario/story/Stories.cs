namespace Orvane.Stories;

public sealed class Event : StoryForm;

/// <summary>A story that the home screen plays, with a present at its end.</summary>
public sealed class HomeEvent : StoryForm
{
    private readonly ResourceType _type;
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
    private readonly StageContainer _stage = new();

    public StageForm? Stage => _stage.Form;

    public override bool IsRelease() => Stage?.IsComplete() ?? false;
}

/// <summary>A story unlocked by a number of wins in the given stages.</summary>
public sealed class QuestClearCount : StoryForm
{
    private readonly StageContainers _stages = new();
    private readonly int _clearCount;

    public StageForm[] Stages => _stages.Existing;
    public int ClearCount => _clearCount;

    public override bool IsRelease() =>
        Stages.SelectMany(stage => stage.CalculateBelongingChapters()).Sum(chapter => chapter.CompleteCount) >= _clearCount;
}
