namespace Orvane;

/// <summary>Plays the game's music, one piece at a time.</summary>
public sealed class MusicManager : Component
{
    public static bool IsPlaying => false;

    public static void Stop() { }
}
