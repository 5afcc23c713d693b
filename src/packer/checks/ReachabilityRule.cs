using Orvane.Stages;

namespace Orvane.Packing.Checks;

/// <summary>Checks that playing can unlock every chapter and collect every slate piece and treasure.</summary>
internal sealed class ReachabilityRule : RecordRule
{
    public override void Run(RecordCheck records)
    {
        var reachable = FindReachable(records.Of<QuestForm>());
        foreach (var chapter in records.Of<ChapterForm>().Except(reachable))
        {
            // The tutorial starts its battles directly.
            if (chapter.Quest is { QuestType: not QuestType.Others })
                records.Fault(chapter, "The chapter is not a starting chapter, and no reachable chapter or stage unlocks it.");
        }

        // A piece drops at the rate in the chapter's own table, so an inherited table doesn't count.
        var pieces = reachable.Select(chapter => chapter.ChapterReward).Where(reward => reward.SlatePieceRate > 0);
        foreach (var piece in records.Of<SlatePieceForm>().Except(pieces.SelectMany(reward => reward.SlatePieces)))
            records.Fault(piece, "No reachable chapter drops this piece.");

        var treasures = reachable.SelectMany(chapter => ChapterReward.FindChapterReward(RewardType.Treasure, chapter).Treasures);
        foreach (var treasure in records.Of<TreasureForm>().Except(treasures))
            records.Fault(treasure, "No reachable chapter drops this treasure.");
    }

    /// <summary>Clears every unlocked chapter, repeatedly, until nothing new is unlocked.</summary>
    private static HashSet<ChapterForm> FindReachable(IEnumerable<QuestForm> quests)
    {
        var reachable = new HashSet<ChapterForm>();
        for (var before = -1; before < reachable.Count;)
        {
            before = reachable.Count;
            reachable.UnionWith(quests.SelectMany(quest => quest.StartingChapters).Where(IsWorldUnlocked));
            reachable.UnionWith([.. reachable.SelectMany(UnlockedBy)]);
        }
        return reachable;

        bool IsWorldUnlocked(ChapterForm chapter) =>
            chapter.World is not WorldEventWorld { ClearWorld: { } required } || IsComplete(required);

        bool IsComplete(StageForm stage) => stage is NormalStage
            ? stage.Chapters.Any(reachable.Contains)
            : stage.Chapters.All(reachable.Contains) && stage.Stages.All(IsComplete);

        IEnumerable<ChapterForm> UnlockedBy(ChapterForm chapter)
        {
            var unlocked = chapter.GainedChapters.AsEnumerable();
            for (var stage = chapter.ParentStage; stage is not null && IsComplete(stage); stage = stage.ParentStage)
                unlocked = unlocked.Concat(stage.GainedChapters);
            return unlocked;
        }
    }
}
