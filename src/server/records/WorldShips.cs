using System.Text.Json.Serialization;

namespace Orvane.Server;

/// <summary>The ships that are the rewards of worlds.</summary>
internal static class WorldShips
{
    /// <summary>Whether the player has completed a world whose reward is this ship.</summary>
    public static bool IsEarned(Records records, Player player, int shipId)
    {
        var cleared = player.Chapters.Where(chapter => chapter.CompleteCount > 0).Select(chapter => chapter.ChapterId).ToHashSet();
        return records.All<StageForm>().Any(world => world.Reward?.Ship == shipId && IsComplete(world));

        // A stage's chapters are its difficulties, and any one of them completes it.
        bool IsComplete(StageForm? stage) => stage is { Stages: [_, ..] children }
            ? children.All(id => IsComplete(records.Find<StageForm>(id)))
            : stage?.Chapters?.Any(cleared.Contains) == true;
    }

    private sealed record StageForm(
        [property: JsonPropertyName("_stages")] int[]? Stages,
        [property: JsonPropertyName("_chapters")] int[]? Chapters,
        [property: JsonPropertyName("_chapterReward")] Reward? Reward);

    private sealed record Reward([property: JsonPropertyName("_ship")] int? Ship);
}
