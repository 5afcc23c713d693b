namespace Orvane.Bench;

/// <summary>The player's progress through the five worlds, on the easiest difficulty.</summary>
internal static class MainQuest
{
    public const int LastStory = 11;

    /// <summary>The chapter to win next, or null after the last one.</summary>
    public static ChapterForm? Next => Unlocked.FirstOrDefault(chapter => !chapter.IsComplete());

    public static IEnumerable<ChapterForm> Cleared => Unlocked.Where(chapter => chapter.IsComplete());

    /// <summary>The number of the newest world.</summary>
    public static int World => Unlocked.Last().World!.No;

    private static IEnumerable<ChapterForm> Unlocked => GameData.Instance.Chapters.FindForms(QuestType.Normal)
        .Where(chapter => chapter.Difficulty == Difficulty.Biginner).OrderBy(chapter => chapter.id);
}
