namespace Orvane.Orchestra;

/// <summary>An instrument, a drum, a cat or a word: a line with settings, and the layers that sound together.</summary>
internal sealed record Recipe(Line Line, List<Layer> Layers)
{
    /// <param name="ring">Overrides how many seconds the instrument keeps sounding after the note.</param>
    public void Play(Note note, Track track, SeededRandom random, double? ring = null)
    {
        note = note with { Length = note.Length + (ring ?? Line.Get("ring", 0)), Gain = note.Gain * Math.Pow(10, Line.Get("vol", 0) / 20) };
        foreach (var layer in Layers)
            layer.Play(note, track, random);
    }

    /// <summary>This word in a cat's voice.</summary>
    public Recipe SaidBy(Recipe cat) => this with { Layers = [.. Layers.Select(layer => layer.SaidBy(cat.Line))] };
}
