namespace Orvane.Orchestra;

/// <summary>Renders scores and effects to Ogg Vorbis, in stereo at 44.1 kHz.</summary>
public static class Synthesizer
{
    private static readonly Lock OneScore = new();

    /// <exception cref="ScoreException">The text is invalid.</exception>
    public static byte[] RenderScore(string text, RecipeBook book)
    {
        Track track;
        // The parts take up to half a gigabyte and are played in parallel, so only one score is played at a time.
        lock (OneScore)
            track = new Score(text).Play(book);
        return OggFile.Write(track);
    }

    /// <inheritdoc cref="RenderScore"/>
    public static byte[] RenderEffect(string text, RecipeBook book) => OggFile.Write(Effect.Play(text, book));
}
