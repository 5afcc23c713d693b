namespace Orvane.Orchestra;

/// <summary>Renders scores and effects to Ogg Vorbis, in stereo at 44.1 kHz.</summary>
public static class Player
{
    /// <exception cref="ScoreException">The text is invalid.</exception>
    public static byte[] PlayScore(string text, Book book) => OggFile.Write(new Score(text).Play(book));

    /// <inheritdoc cref="PlayScore"/>
    public static byte[] PlayEffect(string text, Book book) => OggFile.Write(Effect.Play(text, book));
}
