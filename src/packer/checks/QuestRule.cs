using Orvane.Stages;

namespace Orvane.Packing.Checks;

/// <summary>The tree of quests is written from both ends; whoever climbs it must come back the same way.</summary>
internal sealed class QuestRule : RecordRule
{
    public override void Run(RecordCheck records)
    {
        foreach (var quest in records.Of<QuestForm>())
        {
            foreach (var world in quest.Stages.Where(world => world.Quest != quest || world.ParentStage is not null))
                records.Fault(quest, $"_stages: Stage {world.id} is no world of this quest.");
        }
        foreach (var stage in records.Of<StageForm>())
        {
            foreach (var child in stage.Stages.Where(child => child.ParentStage != stage))
                records.Fault(stage, $"_stages: Stage {child.id} belongs to another one.");
            foreach (var chapter in stage.Chapters.Where(chapter => chapter.ParentStage != stage))
                records.Fault(stage, $"_chapters: Chapter {chapter.id} belongs to another stage.");
            if (stage.ParentStage is { } parent ? !parent.Stages.Contains(stage) : stage.Quest?.Stages.Contains(stage) != true)
                records.Fault(stage, "_parentStage: What is above it doesn't list it.");
        }
        foreach (var chapter in records.Of<ChapterForm>())
        {
            if (chapter.ParentStage?.Chapters.Contains(chapter) != true)
                records.Fault(chapter, "_parentStage: The stage doesn't list the chapter.");
            else if (chapter.ParentStage.FindRoot() is not World { Quest: not null })
                records.Fault(chapter, "_parentStage: The way up doesn't end in the world of a quest.");
            if (chapter.gradeClearTimes.Length != Consts.StarCount + 1 || !chapter.gradeClearTimes.SequenceEqual(chapter.gradeClearTimes.OrderDescending()))
                records.Fault(chapter, "gradeClearTimes: Four times, each star faster than the one before.");
        }
    }
}
