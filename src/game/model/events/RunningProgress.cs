using Orvane.Stages;

namespace Orvane;

/// <summary>The player's results in one area of the running quest.</summary>
public sealed class RunningProgress(RunningArea area)
{
    /// <summary>In the area's order; null for a chapter that is still locked.</summary>
    public Chapter?[] Chapters { get; } = Array.ConvertAll(area.Chapters, form => form.Belonging);

    /// <summary>The index of the first chapter that is not cleared, or -1.</summary>
    public int NextIndex => Array.FindIndex(Chapters, chapter => chapter?.IsComplete() != true);

    /// <summary>The chapter to play next: the last one once all are cleared, and null if it is locked.</summary>
    public Chapter? NextChapter => IsCleared ? Chapters.LastOrDefault() : Chapters[NextIndex];

    public bool IsCleared => NextIndex < 0;

    /// <summary>The lowest star count among the chapters.</summary>
    public int StarLevel => Chapters.Min(chapter => chapter?.StarCount ?? 0);

    /// <summary>The sum of the best times, or 0 until all chapters are cleared.</summary>
    public float TimeSum => IsCleared ? Chapters.Sum(chapter => Math.Max(0, chapter!.BestTime)) : 0;

    public bool IsWithinBestTime => IsCleared && TimeSum <= area.runningBestTimeReward.clearTime;
}
