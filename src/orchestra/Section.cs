namespace Orvane.Orchestra;

/// <summary>A group of bars, with one row for each part that plays.</summary>
internal sealed class Section
{
    private readonly double _meter;
    private readonly double _tempoFrom;
    private readonly double _tempoTo;

    public Section(Line line, double meter, string tempo)
    {
        var tempos = line.Text("tempo", tempo).Split('>').Select(line.Parse).ToArray();
        (_meter, _tempoFrom, _tempoTo) = (meter, tempos[0], tempos[^1]);
        Volume = line.Get("vol", 0);
    }

    public double Volume { get; }

    /// <summary>By the part's name.</summary>
    public Dictionary<string, List<Bar>> Bars { get; } = [];
    public int BarCount => Bars.Values.Max(bars => bars.Count);
    public double Beats => BarCount * _meter;
    public double Seconds => SecondsTo(Beats);

    /// <summary>Seconds from the section's start to a beat. The tempo changes linearly with the beat.</summary>
    public double SecondsTo(double beat)
    {
        var rise = (_tempoTo - _tempoFrom) / Beats;
        return rise == 0 ? beat * 60 / _tempoFrom : 60 / rise * Math.Log(1 + rise * beat / _tempoFrom);
    }

    public void Write(Line line)
    {
        if (!Bars.TryGetValue(line.Kind, out var bars))
            Bars[line.Kind] = bars = [];
        foreach (var bar in string.Join(' ', line.Words[1..])
            .Split('|', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
            bars.Add(new Bar(line, [.. bar.Replace("[", " [ ").Replace("]", " ] ").Split(' ', StringSplitOptions.RemoveEmptyEntries)]));
    }

    /// <summary>The chord at a beat of the section.</summary>
    public int[] ChordAt(Line line, double beat, int lowest)
    {
        if (!Bars.TryGetValue("chords", out var chords))
            throw line.Error("The section has no chords.");
        var bar = (int)(beat / _meter + 1e-9);
        var names = chords[bar % chords.Count].Words;
        var name = names[Math.Min(names.Length - 1, (int)((beat / _meter - bar) * names.Length + 1e-6))];
        return Chord.Voice(line, name, lowest);
    }
}

/// <summary>The words between two bar lines.</summary>
internal sealed record Bar(Line Line, string[] Words);
