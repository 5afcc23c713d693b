namespace Orvane.Orchestra;

/// <summary>Renders scores and effects to Ogg Vorbis, in stereo at 44.1 kHz.</summary>
public static class Synthesizer
{
    /// <exception cref="ScoreException">The text is invalid.</exception>
    public static byte[] RenderScore(string text, RecipeBook book) => OggFile.Write(new Score(text).Play(book));

    /// <inheritdoc cref="RenderScore"/>
    public static byte[] RenderEffect(string text, RecipeBook book) => OggFile.Write(Effect.Play(text, book));
}
