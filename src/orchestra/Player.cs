namespace Orvane.Orchestra;

/// <summary>Plays scores and recipes into Ogg Vorbis files, in stereo at 44.1 kHz.</summary>
public static class Player
{
    /// <exception cref="ScoreException">Something in the text can't be played.</exception>
    public static byte[] PlayScore(string text, Book book) => OggFile.Write(new Score(text).Play(book));

    /// <inheritdoc cref="PlayScore"/>
    public static byte[] PlayEffect(string text, Book book) => OggFile.Write(Effect.Play(text, book));
}
