namespace Orvane;

public static class QuestUtil
{
    public static List<IQuestChild> CalculateBelongingQuestChildren(IEnumerable<IQuestChild> children) =>
        [.. children.Where(child => child.IsBelonging)];

    /// <summary>The stars that the player has on all of the chapters.</summary>
    public static int CalculateGainedStarCount(IEnumerable<ChapterForm> chapters) => chapters.Sum(CalculateGainedStarCount);

    public static int CalculateGainedStarCount(ChapterForm chapter) => chapter.Belonging?.StarCount ?? 0;

    public static int CalculateTotalStarCount(IReadOnlyCollection<ChapterForm> chapters) => chapters.Count * Consts.StarCount;

    /// <summary>The share of all stars that the player has; where there are no chapters, none.</summary>
    public static float CalculateClearRate(IReadOnlyCollection<ChapterForm> chapters) =>
        chapters.Count == 0 ? 0 : (float)CalculateGainedStarCount(chapters) / CalculateTotalStarCount(chapters);
}
