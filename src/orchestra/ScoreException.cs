namespace Orvane.Orchestra;

/// <summary>An error in a score or recipe.</summary>
public sealed class ScoreException(int line, string message) : Exception(message)
{
    public int Line { get; } = line;
}
