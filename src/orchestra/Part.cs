/*
 * Turns a part's rows of words into hits, timed in beats from the start of the section. The public
 * Read walks the bars, and the private one divides a bar and calls itself for bracketed groups.
 * Strike reads a word's accents and KeysOf its keys. One ParseState serves a whole section, so
 * octave, volume and a held note carry over from bar to bar but not into the next section.
 */
namespace Orvane.Orchestra;

/// <summary>What one instrument plays in a score.</summary>
internal sealed class Part(Line line)
{
    /// <summary>
    /// Shortens only the sound; the next word still starts after the full share.
    /// </summary>
    private const double StaccatoLength = 0.45;

    /// <summary>
    /// Volume offsets in dB, which Score adds to the other volumes of a hit.
    /// </summary>
    private static readonly Dictionary<string, double> Marks = new()
    {
        ["pp"] = -8,
        ["p"] = -5,
        ["mp"] = -2.5,
        ["mf"] = 0,
        ["f"] = 2.5,
        ["ff"] = 5,
    };

    private readonly bool _hasChords = line.Has("low");
    /// <summary>
    /// The "low" setting is passed on when chords are voiced, and its presence also makes "x" play
    /// a chord.
    /// </summary>
    private readonly int _lowest = !line.Has("low") ? 0
        : Pitch.TryParse(line.Text("low"), out var key) ? key : throw line.Error($"\"{line.Text("low")}\" is not a note.");

    public Line Line => line;
    public string Name { get; } = line.Word(1);
    public string Instrument { get; } = line.Word(2);

    /// <summary>Parses this part's notes in a section. A part with fewer bars than the section repeats them.</summary>
    public List<Hit> Read(Section section, double meter)
    {
        var hits = new List<Hit>();
        // The part's own row wins over that of the part named by "like". With neither, the part is
        // silent in this section.
        if (!section.Bars.TryGetValue(Name, out var bars) && !section.Bars.TryGetValue(line.Text("like"), out bars))
            return hits;
        var state = new ParseState(section, hits);
        for (var index = 0; index < section.BarCount; index++)
        {
            // Two bars in a section of four are played as 0, 1, 0, 1.
            var bar = bars[index % bars.Count];
            Read(bar.Line, bar.Words, index * meter, meter, state);
        }
        return hits;
    }

    /// <summary>Divides a length evenly among the words. A bracketed group counts as one word.</summary>
    private void Read(Line bar, ReadOnlySpan<string> words, double from, double length, ParseState state)
    {
        // Marks take no time, so they are not counted. Over 4 beats, "C [D E] F G" has four
        // places: C starts at 0, D at 1, E at 1.5, F at 2 and G at 3.
        var places = 0;
        for (var i = 0; i < words.Length; i = EndOf(bar, words, i))
            places += Marks.ContainsKey(words[i]) ? 0 : 1;

        var share = length / places;
        int end;
        for (var i = 0; i < words.Length; i = end)
        {
            end = EndOf(bar, words, i);
            if (Marks.TryGetValue(words[i], out var mark))
            {
                // Holds until the next mark, even beyond the end of a group.
                state.Volume = mark;
                continue;
            }
            switch (words[i])
            {
                case "[":
                    // Leaves out the brackets themselves. The state is shared, so a "-" after the
                    // group can prolong its last note.
                    Read(bar, words[(i + 1)..(end - 1)], from, share, state);
                    break;
                case "-" when state.IsHeld:
                    // Stretches the last hit to the end of this place: struck at beat 2 and held
                    // through a place from 3 to 4, it gets length 2.
                    state.Hits[^1] = state.Hits[^1] with { Length = from + share - state.Hits[^1].Beat };
                    break;
                case "-":
                    break;
                case ".":
                    state.IsHeld = false;
                    break;
                default:
                    state.Hits.Add(Strike(bar, words[i], from, share, state));
                    state.IsHeld = true;
                    break;
            }
            from += share;
        }
    }

    /// <summary>
    /// Returns the index after the word at start or, for a group, after its matching bracket; depth
    /// keeps track of nested groups.
    /// </summary>
    private static int EndOf(Line bar, ReadOnlySpan<string> words, int start)
    {
        var depth = 0;
        for (var i = start; i < words.Length; i++)
        {
            depth += words[i] == "[" ? 1 : words[i] == "]" ? -1 : 0;
            if (depth <= 0)
                return i + 1;
        }
        throw bar.Error("A bracket is not closed.");
    }

    private Hit Strike(Line bar, string word, double beat, double share, ParseState state)
    {
        // The accent comes last, after any staccato mark, as in "C4'!".
        var touch = word.EndsWith('!') ? 1 : word.EndsWith(',') ? -1 : 0;
        word = word.TrimEnd('!', ',');
        var length = word.EndsWith('\'') ? share * StaccatoLength : share;
        return new Hit(beat, length, KeysOf(bar, word.TrimEnd('\''), beat, state), touch, state.Volume);
    }

    private int?[] KeysOf(Line bar, string word, double beat, ParseState state)
    {
        if (word == "x")
            return _hasChords ? [.. state.Section.ChordAt(bar, beat, _lowest)] : [null];
        if (word.Length == 1 && word[0] is >= '1' and <= '9')
        {
            var tones = state.Section.ChordAt(bar, beat, _lowest);
            var index = word[0] - '1';
            // Digits past the last tone go on an octave higher: in a chord of three tones, "4" is
            // the first tone plus 12.
            return [tones[index % tones.Length] + 12 * (index / tones.Length)];
        }
        return [.. word.Split('+').Select(note =>
        {
            // A written octave applies to later notes too, so "C5+E+G" puts all three in octave 5.
            if (note.Length > 0 && char.IsAsciiDigit(note[^1]))
                state.Octave = note[^1] - '0';
            else
                note += state.Octave;
            return Pitch.TryParse(note, out var key) ? (int?)key : throw bar.Error($"\"{word}\" is not a note.");
        })];
    }

    /// <summary>Parser state carried from one word to the next.</summary>
    private sealed class ParseState(Section section, List<Hit> hits)
    {
        public Section Section => section;
        public List<Hit> Hits => hits;
        public int Octave { get; set; } = 4;
        public double Volume { get; set; }
        public bool IsHeld { get; set; }
    }
}

/// <summary>Notes struck together at a beat of their section. A drum's key is null.</summary>
internal sealed record Hit(double Beat, double Length, int?[] Keys, double Touch, double Volume);
