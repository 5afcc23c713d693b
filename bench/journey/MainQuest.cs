using Orvane.Stories;

namespace Orvane.Bench;

/// <summary>The player's progress through the five worlds: on Beginner up to the ending, then on each harder difficulty.</summary>
internal static class MainQuest
{
    /// <summary>The chapter to win next, or null after the last one.</summary>
    public static ChapterForm? Next => Unlocked.FirstOrDefault(chapter => !chapter.IsComplete());

    public static IEnumerable<ChapterForm> Cleared => Unlocked.Where(chapter => chapter.IsComplete());

    /// <summary>Whether the last boss sleeps.</summary>
    public static bool IsWon => Next is not { Difficulty: Difficulty.Biginner };

    /// <summary>The row of the report that the next battle counts for.</summary>
    public static string Leg => IsWon ? Next?.Difficulty.ToString() ?? "afterwards" : $"world {Next!.World!.No}";

    /// <summary>The stories that open the worlds, and those that their stages release.</summary>
    public static IEnumerable<int> StoryIds => GameData.Instance.Chapters.GetNormalWorlds().Select(world => world.FirstStoryId).Concat(
        from story in Asset.LoadAll<StoryForm>().OfType<QuestProgress>()
        where story.Stage?.Quest?.QuestType == QuestType.Normal
        select story.id);

    private static IEnumerable<ChapterForm> Unlocked =>
        GameData.Instance.Chapters.FindForms(QuestType.Normal).OrderBy(chapter => (chapter.Difficulty, chapter.id));
}
