/*
 * Reads a score and renders it to a finished track. The constructor collects parts, sections and
 * header values, then lays the sections out in playing order, each with its starting beat and
 * second. The public Play finds the instruments, parses the hits, and has the private Play render
 * each part on its own track. It then mixes them, adds reverb, trims the end and sets the
 * loudness. SecondsAt relies on the order of _sections to place a beat in time.
 */
namespace Orvane.Orchestra;

/// <summary>A piece of music: parts, sections of bars, and the order in which they are played.</summary>
internal sealed class Score
{
    /// <summary>
    /// Room for the last notes and the reverb to fade in a piece that does not loop.
    /// </summary>
    private const double MaxTailSeconds = 6;
    private const double DefaultLoudness = -18;

    private static readonly string[] HeaderKeywords =
        ["title", "tempo", "meter", "swing", "transpose", "end", "hall", "length", "loudness"];

    private readonly Dictionary<string, Line> _header = [];
    private readonly List<Part> _parts = [];
    private readonly List<(Section Section, double Beat, double Second)> _sections = [];
    private readonly double _meter;
    private readonly double _swing;

    public Score(string text)
    {
        var sections = new Dictionary<string, Section>();
        Section? section = null;
        Line? order = null;
        foreach (var line in Line.Read(text))
        {
            // The order of lines matters: a part must precede its rows, and a section takes the
            // meter and tempo read so far. Names in "order" and "like" are checked after the loop,
            // so they may refer to later lines.
            if (line.Kind == "part")
                _parts.Add(new Part(line));
            else if (line.Kind == "order")
                order = line;
            else if (line.Kind == "section")
                sections[line.Word(1)] = section =
                    new Section(line, HeaderValue("meter", 4), _header.TryGetValue("tempo", out var tempo) ? tempo.Word(1) : "120");
            else if (line.Words is [_, "|", ..] && section is not null)
                Write(section, line);
            else if (HeaderKeywords.Contains(line.Kind))
                _header[line.Kind] = line;
            else
                throw line.Error($"Unknown keyword \"{line.Kind}\".");
        }
        if (order is null)
            throw new ScoreException(1, "The score has no \"order\".");
        if (_parts.Find(part => part.Line.Has("like") && !_parts.Exists(other => other.Name == part.Line.Text("like"))) is { } twin)
            throw twin.Line.Error($"There is no part \"{twin.Line.Text("like")}\".");
        if (_header.TryGetValue("end", out var end) && end.Word(1) is not ("loop" or "ring"))
            throw end.Error($"\"{end.Word(1)}\" is neither \"loop\" nor \"ring\".");

        (_meter, _swing) = (HeaderValue("meter", 4), HeaderValue("swing", 0.5));
        // Running totals give each entry its start. At 120 beats per minute, a section of 16 beats
        // puts the next one at beat 16 and second 8. A section named twice gets two entries.
        double beat = 0, second = 0;
        foreach (var name in order.Words[1..])
        {
            if (!sections.TryGetValue(name, out section))
                throw order.Error($"There is no section \"{name}\".");
            _sections.Add((section, beat, second));
            beat += section.Beats;
            second += section.Seconds;
        }
        Seconds = second;
    }

    private double Seconds { get; }
    /// <summary>
    /// A score without "end" loops.
    /// </summary>
    private bool IsLoop => !_header.TryGetValue("end", out var end) || end.Word(1) == "loop";

    public Track Play(RecipeBook book)
    {
        var length = (int)Math.Round((IsLoop ? Seconds : Seconds + MaxTailSeconds) * Track.Rate);
        var instruments = _parts.ConvertAll(part => book.Find(part.Line, part.Instrument));
        // Parses every part before any sound is made, so an invalid note fails early.
        var hits = _parts.ConvertAll(part => _sections.ConvertAll(section => part.Read(section.Section, _meter)));
        var mix = new Track(length, IsLoop);
        var reverbSend = new Track(length, IsLoop);
        foreach (var (index, part) in _parts.Index())
        {
            // A separate seed for each part keeps its random numbers independent of how many notes
            // the other parts play.
            var random = new SeededRandom(SeededRandom.DefaultSeed + 7919 * (uint)index);
            var track = Play(part, instruments[index], hits[index], new Track(length, IsLoop), random);
            mix.Add(track, 1);
            reverbSend.Add(track, part.Line.Get("room", 0.2));
        }
        mix.Add(Reverb.Render(reverbSend, HeaderValue("hall", 0.7)), 1);

        // An explicit length takes precedence over the detected end. Cutting comes before the
        // fade, which must land on the final end, and loudness is measured last, on what will be
        // heard.
        if (_header.ContainsKey("length"))
            mix.Cut((int)Math.Round(HeaderValue("length", 0) * Track.Rate));
        else if (!IsLoop)
            mix.Cut(mix.FindEnd());
        if (!IsLoop)
            mix.FadeOut(0.06);
        mix.Normalize(Loudness.Integrated(mix), HeaderValue("loudness", DefaultLoudness));
        return mix;
    }

    /// <param name="hits">What the part plays, section by section.</param>
    private Track Play(Part part, Recipe instrument, List<List<Hit>> hits, Track track, SeededRandom random)
    {
        var strum = part.Line.Get("strum", 0);
        var higher = 12 * part.Line.Get("octave", 0) + HeaderValue("transpose", 0);
        foreach (var ((section, first, _), struck) in _sections.Zip(hits))
        {
            foreach (var hit in struck)
            {
                // Converting both ends makes the length follow tempo and swing. The end is taken
                // slightly early so that it still falls in this hit's section.
                var (from, to) = (SecondsAt(first + hit.Beat), SecondsAt(first + hit.Beat + hit.Length - 1e-6));
                // Humanise the timing, except at the very start of a piece that does not loop.
                var late = IsLoop || from > 0.01 ? 0.004 * random.Next() : 0;
                // In dB: the first beat of a bar is stressed, other whole beats are neutral, and
                // notes between beats are softer.
                var pulse = hit.Beat % _meter == 0 ? 1 : hit.Beat % 1 == 0 ? 0 : -1;
                // A sum in dB: "f" (2.5) on a first beat (1) with "!" (3.5) gives 7, a factor of
                // about 2.2, before the random part. Timing and volume are drawn once per hit, so
                // the keys of a chord share them.
                var volume = section.Volume + hit.Volume + pulse + 3.5 * hit.Touch + 0.6 * random.Next();
                foreach (var (place, key) in hit.Keys.Index())
                {
                    // Each further key of a chord starts one strum later.
                    var note = new Note(
                        from + late + place * strum,
                        to - from,
                        key is { } known ? Pitch.Hertz(known + higher) : 0,
                        Math.Pow(10, volume / 20))
                    {
                        Touch = hit.Touch,
                        Pan = part.Line.Get("pan", 0),
                    };
                    instrument.Play(note, track, random);
                }
            }
        }
        // Sets the part's loudness to its level plus -18, so -26 LUFS by default. Volumes within
        // the part therefore only matter relative to each other.
        track.Scale(Math.Pow(10, (part.Line.Get("level", -8) + DefaultLoudness - Loudness.Integrated(track)) / 20));
        return track;
    }

    /// <summary>Converts a beat of the whole piece to seconds.</summary>
    private double SecondsAt(double beat)
    {
        // The tolerance assigns a beat on a boundary to the section that starts there, despite
        // rounding.
        var (section, first, second) = _sections.FindLast(section => section.Beat <= beat + 1e-9);
        var whole = Math.Floor(beat + 1e-9);
        var part = beat - whole;
        // Moves the middle of a beat to _swing and stretches both halves to fit. With 0.6, 0.5
        // becomes 0.6 and 0.75 becomes 0.8; 0.5 changes nothing.
        var swung = part < 0.5 ? part * 2 * _swing : _swing + (part - 0.5) * 2 * (1 - _swing);
        return second + section.SecondsTo(whole + swung - first);
    }

    private void Write(Section section, Line line)
    {
        // "chords" is no part's row: it holds the names that Section.ChordAt looks up.
        if (line.Kind != "chords" && !_parts.Exists(part => part.Name == line.Kind))
            throw line.Error($"There is no part \"{line.Kind}\".");
        section.Write(line);
    }

    private double HeaderValue(string key, double otherwise) =>
        _header.TryGetValue(key, out var line) ? line.Parse(line.Word(1)) : otherwise;
}
