namespace Orvane.Orchestra;

/// <summary>A piece of music: parts, sections of bars, and the order in which they are played.</summary>
internal sealed class Score
{
    private const double LongestRing = 6;
    private const double OrdinaryLoudness = -18;

    private static readonly string[] HeadWords = ["title", "tempo", "meter", "swing", "transpose", "end", "hall", "length", "loudness"];

    private readonly Dictionary<string, Line> _head = [];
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
            if (line.Kind == "part")
                _parts.Add(new Part(line));
            else if (line.Kind == "order")
                order = line;
            else if (line.Kind == "section")
                sections[line.Word(1)] = section = new Section(line, Head("meter", 4), _head.TryGetValue("tempo", out var tempo) ? tempo.Word(1) : "120");
            else if (line.Words is [_, "|", ..] && section is not null)
                Write(section, line);
            else if (HeadWords.Contains(line.Kind))
                _head[line.Kind] = line;
            else
                throw line.Fault($"Unknown keyword \"{line.Kind}\".");
        }
        if (order is null)
            throw new ScoreException(1, "The score has no \"order\".");

        (_meter, _swing) = (Head("meter", 4), Head("swing", 0.5));
        double beat = 0, second = 0;
        foreach (var name in order.Words[1..])
        {
            if (!sections.TryGetValue(name, out section))
                throw order.Fault($"There is no section \"{name}\".");
            _sections.Add((section, beat, second));
            beat += section.Beats;
            second += section.Seconds;
        }
        Seconds = second;
    }

    private double Seconds { get; }
    private bool IsRing => !_head.TryGetValue("end", out var end) || end.Word(1) == "loop";

    public Track Play(Book book)
    {
        var length = (int)Math.Round((IsRing ? Seconds : Seconds + LongestRing) * Track.Rate);
        var instruments = _parts.ConvertAll(part => book.Find(part.Line, part.Instrument));
        var hits = _parts.ConvertAll(part => _sections.ConvertAll(section => part.Read(section.Section, _meter)));
        var tracks = new Track[_parts.Count];
        Parallel.For(0, tracks.Length, index =>
        {
            var chance = new Chance(Chance.First + 7919 * (uint)index);
            tracks[index] = Play(_parts[index], instruments[index], hits[index], new Track(length, IsRing), chance);
        });

        var mix = new Track(length, IsRing);
        var room = new Track(length, IsRing);
        foreach (var (part, track) in _parts.Zip(tracks))
        {
            mix.Add(track, 1);
            room.Add(track, part.Line.Get("room", 0.2));
        }
        mix.Add(Room.Answer(room, Head("hall", 0.7)), 1);

        if (_head.ContainsKey("length"))
            mix.Cut((int)Math.Round(Head("length", 0) * Track.Rate));
        else if (!IsRing)
            mix.Cut(mix.FindEnd());
        if (!IsRing)
            mix.FadeOut(0.06);
        mix.Finish(Loudness.Whole(mix), Head("loudness", OrdinaryLoudness));
        return mix;
    }

    /// <param name="hits">What the part plays, section by section.</param>
    private Track Play(Part part, Recipe instrument, List<List<Hit>> hits, Track track, Chance chance)
    {
        var strum = part.Line.Get("strum", 0);
        var higher = 12 * part.Line.Get("octave", 0) + Head("transpose", 0);
        foreach (var ((section, first, _), struck) in _sections.Zip(hits))
        {
            foreach (var hit in struck)
            {
                var (from, to) = (When(first + hit.Beat), When(first + hit.Beat + hit.Length - 1e-6));
                // Humanise the timing, except at the very start of a piece that does not loop.
                var late = IsRing || from > 0.01 ? 0.004 * chance.Next() : 0;
                var pulse = hit.Beat % _meter == 0 ? 1 : hit.Beat % 1 == 0 ? 0 : -1;
                var volume = section.Volume + hit.Volume + pulse + 3.5 * hit.Touch + 0.6 * chance.Next();
                foreach (var (place, key) in hit.Keys.Index())
                {
                    var note = new Note(from + late + place * strum, to - from, key is { } known ? Pitch.Hertz(known + higher) : 0, Math.Pow(10, volume / 20))
                    {
                        Touch = hit.Touch,
                        Pan = part.Line.Get("pan", 0),
                    };
                    instrument.Play(note, track, chance);
                }
            }
        }
        track.Scale(Math.Pow(10, (part.Line.Get("level", -8) + OrdinaryLoudness - Loudness.Whole(track)) / 20));
        return track;
    }

    /// <summary>Converts a beat of the whole piece to seconds.</summary>
    private double When(double beat)
    {
        var (section, first, second) = _sections.FindLast(section => section.Beat <= beat + 1e-9);
        var whole = Math.Floor(beat + 1e-9);
        var part = beat - whole;
        var swung = part < 0.5 ? part * 2 * _swing : _swing + (part - 0.5) * 2 * (1 - _swing);
        return second + section.SecondsTo(whole + swung - first);
    }

    private void Write(Section section, Line line)
    {
        if (line.Kind != "chords" && !_parts.Exists(part => part.Name == line.Kind))
            throw line.Fault($"There is no part \"{line.Kind}\".");
        section.Write(line);
    }

    private double Head(string key, double otherwise) => _head.TryGetValue(key, out var line) ? line.Parse(line.Word(1)) : otherwise;
}
