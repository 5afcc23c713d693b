namespace Orvane.Orchestra;

/// <summary>What is asked of an instrument: when and how long in seconds, how high in Hz (0: no note) and how loud.</summary>
internal readonly record struct Note(double Start, double Length, double Pitch = 0, double Gain = 1)
{
    /// <summary>1 struck hard, -1 soft.</summary>
    public double Touch { get; init; }
    public double Pan { get; init; }

    /// <summary>Stretches the times that a layer sets itself.</summary>
    public double Stretch { get; init; } = 1;
}
