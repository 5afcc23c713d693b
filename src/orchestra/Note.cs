namespace Orvane.Orchestra;

/// <summary>A note to play: start and length in seconds, pitch in Hz (0 for unpitched) and gain.</summary>
internal readonly record struct Note(double Start, double Length, double Pitch = 0, double Gain = 1)
{
    /// <summary>Velocity, from -1 (soft) to 1 (hard).</summary>
    public double Touch { get; init; }
    public double Pan { get; init; }

    /// <summary>Scales the layer's own start and length.</summary>
    public double Stretch { get; init; } = 1;
}
