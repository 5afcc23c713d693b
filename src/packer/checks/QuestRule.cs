using Orvane.Stages;

namespace Orvane.Packing.Checks;

/// <summary>The quest tree stores both parent and child links. They must agree.</summary>
internal sealed class QuestRule : RecordRule
{
    public override void Run(RecordCheck records)
    {
        foreach (var quest in records.Of<QuestForm>())
        {
            foreach (var world in quest.Stages.Where(world => world.Quest != quest || world.ParentStage is not null))
                records.Fault(quest, $"_stages: Stage {world.id} is not a world of this quest.");
        }
        foreach (var stage in records.Of<StageForm>())
        {
            foreach (var child in stage.Stages.Where(child => child.ParentStage != stage))
                records.Fault(stage, $"_stages: Stage {child.id} has a different parent.");
            foreach (var chapter in stage.Chapters.Where(chapter => chapter.ParentStage != stage))
                records.Fault(stage, $"_chapters: Chapter {chapter.id} belongs to another stage.");
            if (stage.ParentStage is { } parent ? !parent.Stages.Contains(stage) : stage.Quest?.Stages.Contains(stage) != true)
                records.Fault(stage, "_parentStage: The parent doesn't list this stage.");
        }
        foreach (var chapter in records.Of<ChapterForm>())
        {
            if (chapter.ParentStage?.Chapters.Contains(chapter) != true)
                records.Fault(chapter, "_parentStage: The stage doesn't list the chapter.");
            else if (chapter.ParentStage.FindRoot() is not World { Quest: not null })
                records.Fault(chapter, "_parentStage: The root stage is not the world of a quest.");
            if (chapter.gradeClearTimes.Length != Consts.StarCount + 1
                || !chapter.gradeClearTimes.SequenceEqual(chapter.gradeClearTimes.OrderDescending()))
                records.Fault(chapter, "gradeClearTimes: Must be four times in descending order.");
        }
    }
}
