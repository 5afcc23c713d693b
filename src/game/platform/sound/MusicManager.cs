namespace Orvane;

/// <summary>Plays the game's music, one piece at a time.</summary>
public sealed class MusicManager : Component
{
    public static bool IsPlaying => false;

    public static void PlayWithExp(string name, bool loop) { }

    /// <summary>Plays a piece that came with the program.</summary>
    public static void PlayOnLocal(string name, bool loop) { }

    public static void Stop() { }

    /// <summary>Lets the music become silent, so much a second, and ends it.</summary>
    public static void FadeOut(float speed, Action? completed) => completed?.Invoke();
}
