/*
 * Sorts an effect's lines into settings and sounds, mixes the sounds into one track, then adds
 * reverb and sets the loudness. Layer lines play directly, while "play" and "say" look up a recipe
 * in the book and hand it notes. A loop keeps the length it was given; a one-shot starts out at
 * MaxSeconds and is cut to its end and faded out.
 */
namespace Orvane.Orchestra;

/// <summary>Renders a sound effect or a cat's voice from its text.</summary>
internal static class Effect
{
    private const double MaxSeconds = 8;
    private const double ReverbSeconds = 0.5;

    public static Track Play(string text, RecipeBook book)
    {
        double loudness = -16, reverb = 0.1, loop = 0;
        var sounds = new List<Line>();
        // Settings are collected before anything plays, because the track's size depends on
        // "loop", which may stand below the sounds.
        foreach (var line in Line.Read(text))
        {
            if (line.Kind == "loudness")
                loudness = line.Parse(line.Word(1));
            else if (line.Kind == "room")
                reverb = line.Parse(line.Word(1));
            else if (line.Kind == "loop")
                loop = line.Parse(line.Word(1));
            else
                sounds.Add(line);
        }

        var track = new Track((int)Math.Round((loop > 0 ? loop : MaxSeconds) * Track.Rate), isLoop: loop > 0);
        // Shared by all sounds, so the numbers that one sound draws depend on the sounds before
        // it.
        var random = new SeededRandom();
        foreach (var line in sounds)
        {
            if (Layer.IsKind(line.Kind))
                Layer.Create(line).Play(new Note(0, 0.1), track, random);
            else if (line.Kind == "play")
                PlayNotes(line, book, track, random);
            else if (line.Kind == "say")
                Say(line, book, track, random);
            else
                throw line.Error($"Unknown keyword \"{line.Kind}\" in an effect.");
        }

        // Must precede the cut, so that the end is searched for with the reverb's tail included.
        if (reverb > 0)
            track.Add(Reverb.Render(track, ReverbSeconds), reverb);
        if (loop == 0)
        {
            track.Cut(track.FindEnd());
            track.FadeOut(0.02);
        }
        // Comes last, because reverb and cutting can change the measured loudness.
        track.Normalize(Loudness.MaxMomentary(track), loudness);
        return track;
    }

    private static void PlayNotes(Line line, RecipeBook book, Track track, SeededRandom random)
    {
        var instrument = book.Find(line, line.Word(1));
        var step = line.Get("step", 0.1);
        double? ring = line.Has("ring") ? line.Get("ring", 0) : null;
        // Each word takes one step, even the rest ".". With step=0.2 and rise=3, the third word
        // starts 0.4 s after "at" and is 6 dB louder than the first.
        foreach (var (index, word) in line.Values.Skip(1).Index())
        {
            var note = NoteOf(
                line,
                line.Get("at", 0) + index * step,
                line.Get("hold", step),
                gain: line.Get("rise", 0) * index) with
            { Touch = line.Get("touch", 0) };
            foreach (var key in word == "." ? [] : word.Split('+'))
            {
                if (key != "x" && !Pitch.TryParse(key, out _))
                    throw line.Error($"\"{key}\" is not a note.");
                // The key "x" gives pitch 0, for which Layer leaves the decay unscaled.
                instrument.Play(note with { Pitch = Pitch.TryParse(key, out var number) ? Pitch.Hertz(number) : 0 }, track, random, ring);
            }
        }
    }

    private static void Say(Line line, RecipeBook book, Track track, SeededRandom random)
    {
        var cat = book.Find(line, line.Word(1));
        // The cat's pitch is in Hz and the line's is a factor: 600 and 1.5 give 900 Hz.
        var note = NoteOf(line, line.Get("at", 0), length: 0.5, gain: 0) with
        {
            Pitch = cat.Line.Get("pitch", 600) * line.Get("pitch", 1),
            Stretch = line.Get("slow", 1),
        };
        book.Find(line, line.Word(2)).SaidBy(cat).Play(note, track, random);
    }

    /// <summary>
    /// Decibels add up before they become a factor: -20 dB gives 0.1.
    /// </summary>
    private static Note NoteOf(Line line, double start, double length, double gain) =>
        new(start, length, Gain: Math.Pow(10, (line.Get("vol", 0) + gain) / 20)) { Pan = line.Get("pan", 0) };
}
