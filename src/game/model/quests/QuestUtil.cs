namespace Orvane;

public static class QuestUtil
{
    public static List<IQuestChild> CalculateBelongingQuestChildren(IEnumerable<IQuestChild> children) =>
        [.. children.Where(child => child.IsBelonging)];

    /// <summary>The total of the player's stars in these chapters.</summary>
    public static int CalculateGainedStarCount(IEnumerable<ChapterForm> chapters) => chapters.Sum(CalculateGainedStarCount);

    public static int CalculateGainedStarCount(ChapterForm chapter) => chapter.Belonging?.StarCount ?? 0;

    public static int CalculateTotalStarCount(IReadOnlyCollection<ChapterForm> chapters) => chapters.Count * Consts.StarCount;

    /// <summary>The fraction of the possible stars that the player has earned; 0 if there are no chapters.</summary>
    public static float CalculateClearRate(IReadOnlyCollection<ChapterForm> chapters) =>
        chapters.Count == 0 ? 0 : (float)CalculateGainedStarCount(chapters) / CalculateTotalStarCount(chapters);
}
