using Orvane.Stages;

namespace Orvane.Commons;

/// <summary>What the quest screens share.</summary>
public static class QuestHelper
{
    /// <inheritdoc cref="AddLastStageIfPresence(Area?)"/>
    public static bool AddLastStageIfPresence(World? world) => AddLastStageIfPresence(world?.LastStage);

    /// <summary>
    /// Gives the player what the last stage of an area has opened for him, where he has not got it yet: content may have come since he
    /// cleared it.
    /// </summary>
    /// <returns>Whether there was anything.</returns>
    public static bool AddLastStageIfPresence(Area? area)
    {
        if (area?.CalculateBelongingQuestChildren() is not [.., NormalStage last] || !last.IsComplete())
            return false;
        var data = GameData.Instance;
        var opened = Array.FindAll(last.GainedChapters, chapter => !chapter.IsBelonging);
        if (opened.Length == 0)
            return false;

        var (chapters, slates) = (new Chapters.AddRequest(), new Slates.AddRequest());
        foreach (var chapter in opened)
        {
            data.Chapters.Add(chapter);
            chapters.AddChapter(chapter);
            AddSlate(slates, chapter.GainedChapters);
            AddSlate(slates, chapter.ParentStage?.GainedChapters ?? []);
        }
        Net.Instance.AddRequest(chapters).AddRequest(slates).Next(data.Save);
        Net.Instance.Request(Net.RequestingLevel.Should);
        return true;
    }

    /// <summary>Opens the slates whose pieces can be found in the chapters.</summary>
    private static void AddSlate(Slates.AddRequest request, IEnumerable<ChapterForm> chapters)
    {
        var owned = GameData.Instance.Slates;
        var pieces = chapters.SelectMany(chapter => ChapterReward.FindChapterReward(RewardType.SlatePiece, chapter).SlatePieces);
        foreach (var slate in pieces.Select(piece => piece.Slate).OfType<SlateForm>())
        {
            if (owned.Contains(slate))
                continue;
            owned.Add(slate);
            request.AddSlate(slate);
        }
    }
}
