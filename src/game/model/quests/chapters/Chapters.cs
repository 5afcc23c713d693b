using Orvane.Stages;

namespace Orvane.Chapters;

public sealed class Advent : ChapterForm;

public sealed class Key : ChapterForm
{
    public override string Title => Description;
    public override bool IsBoss => true;
}

public abstract class ElementalChapterForm : ChapterForm
{
    private readonly ElementType _elementType;

    /// <summary>The element of most enemies.</summary>
    public ElementType ElementType => _elementType;
    public override bool HasElement => true;
}

public sealed class Weekly : ElementalChapterForm
{
    private readonly Week[] _appearingDays = [];

    public IReadOnlyList<Week> AppearingDays => _appearingDays;
    public override string Title => Description;
    public override bool IsBoss => true;
}

public sealed class Running : ChapterForm
{
    public override string Title => Description;

    /// <summary>The last battle of the area is the boss battle.</summary>
    public override bool IsBoss => Area is { Chapters: [.., var last] } && last.id == id;
}

/// <summary>The tutorial battle. It can't be paused or continued, and no resume prompt is shown for it.</summary>
public sealed class Tutorial : ChapterForm
{
    public override bool IsAlertWhenBattleDataExist => false;
    public override bool CanContinue => false;
    public override bool CanPauseBattle => false;
    public override bool IsCompletePrevious => false;

    // The tutorial scenario decides which screen comes next.

    public override void OnFinishedBattle(bool isWon, Action completed)
    {
        if (isWon)
            BattleData.Instance.Remove(isClearInstance: true);
        completed();
    }

    public override void OnQuitBattle(bool isMasterClientSwitched) { }
    public override void OnFinishedBattleClear(Component owner) { }
}

/// <summary>A battle of a normal stage, which has one chapter per difficulty.</summary>
public class Normal : ElementalChapterForm
{
    private readonly int _serialNumber;

    /// <summary>The stage's number, counted through all worlds.</summary>
    public int SerialNumber => _serialNumber;
    public override string Title => $"ステージ{_serialNumber} {Description}";
    public override Area? Area => ParentStage?.ParentStage as Area;
    public override bool IsBoss => ParentStage?.IsBoss ?? false;
    public override bool IsComplete(ChapterForm? target = null) => (target is null || target.Difficulty == Difficulty) && base.IsComplete();

    /// <summary>Whether the clear that was just recorded is the first in the whole stage, at any difficulty.</summary>
    public override bool IsCompletePrevious => ParentStage?.Chapters.Sum(chapter => chapter.Belonging?.CompleteCount ?? 0) == 1;

    public override ChapterForm? Next
    {
        get
        {
            var gained = GainedChapters;
            for (var stage = ParentStage; gained.Length == 0 && stage is not null; stage = stage.ParentStage)
                gained = stage.GainedChapters;
            return Array.Find(gained, chapter => chapter.Difficulty == Difficulty);
        }
    }

    /// <summary>The most recently unlocked chapter of the normal quests.</summary>
    public static Normal? Last => GameData.Instance.Chapters.FindForms(QuestType.Normal).LastOrDefault() as Normal;
}

public sealed class WorldEvent : Normal
{
    public static new WorldEvent? Last => GameData.Instance.Chapters.FindForms(QuestType.WorldEvent).LastOrDefault() as WorldEvent;
}
