namespace Orvane.Bench;

/// <summary>One opening of a screen. Times are in milliseconds.</summary>
/// <param name="IsFirst">Whether the process had not opened this screen before.</param>
/// <param name="Work">The game's frames, from the press up to the one in which the view appears.</param>
/// <param name="Server">The server's work during those frames. In a window it runs on other threads.</param>
/// <param name="Draw">Drawing the last frame in software, which decodes its pictures.</param>
/// <param name="Bare">The drawing library alone drawing the same frame from decoded pictures.</param>
internal sealed record Opening(string Screen, string Tour, bool IsFirst, double Work, double Server, double Draw, double Bare)
{
    public const double Budget = 150;

    public double Time => Work + Draw;
}

/// <summary>A frame of a screen that is left alone. Times are medians, in milliseconds.</summary>
/// <param name="Time">Stepping the game and issuing the drawing calls, to a canvas that draws nothing.</param>
/// <param name="Bare">The drawing library alone issuing the same calls.</param>
/// <param name="Bytes">The median allocation.</param>
/// <param name="MeanBytes">The mean allocation, which includes the few frames in which a timer fires.</param>
internal sealed record IdleFrame(string Screen, string Tour, double Time, double Bare, double Bytes, double MeanBytes)
{
    public const double Budget = 1;
}

/// <summary>What was measured in one tour.</summary>
internal sealed record Samples(List<Opening> Openings, List<IdleFrame> IdleFrames)
{
    public bool IsTooSlow =>
        Openings.Exists(opening => opening.Time > Opening.Budget) || IdleFrames.Exists(idle => idle.Time > IdleFrame.Budget);

    /// <summary>The faster of each pair of samples. A tour is deterministic, so two runs of it have the same samples in order.</summary>
    public Samples BestWith(Samples other) => new(
        [.. Openings.Zip(other.Openings, (a, b) => a.Time <= b.Time ? a : b)],
        [.. IdleFrames.Zip(other.IdleFrames, (a, b) => a.Time <= b.Time ? a : b)]);
}
