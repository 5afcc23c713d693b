using Orvane.Stages;

namespace Orvane.Commons;

/// <summary>Helpers shared by the quest screens.</summary>
public static partial class QuestHelper
{
    /// <inheritdoc cref="AddLastStageIfPresence(Area?)"/>
    public static bool AddLastStageIfPresence(World? world) => AddLastStageIfPresence(world?.LastStage);

    /// <summary>
    /// Unlocks the chapters that follow an area's cleared last stage if the player lacks them, which happens when content was
    /// added after the clear.
    /// </summary>
    /// <returns>Whether any chapter was unlocked.</returns>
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

    /// <summary>Unlocks the slates whose pieces drop in the chapters.</summary>
    public static void AddSlate(Slates.AddRequest request, IEnumerable<ChapterForm> chapters)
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
