namespace Orvane.Orchestra;

/// <summary>Something in a score or recipe that can't be played.</summary>
public sealed class ScoreException(int line, string message) : Exception(message)
{
    public int Line { get; } = line;
}
