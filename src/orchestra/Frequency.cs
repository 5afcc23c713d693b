namespace Orvane.Orchestra;

/// <summary>A frequency curve, written in Hz, as note names, or with "x" as multiples of the played note.</summary>
internal sealed class Frequency
{
    private readonly Curve _octaves;
    private readonly bool _isRelative;

    public Frequency(Line line, string key, string otherwise)
    {
        var text = line.Text(key, otherwise);
        _isRelative = text.Contains('x');
        _octaves = Curve.Parse(line, text, word => Math.Log2(
            Pitch.TryParse(word, out var note) ? Pitch.Hertz(note) : word.EndsWith('x') == _isRelative ? line.Parse(word.TrimEnd('x'))
                : throw line.Error($"\"{text}\" mixes Hz and multiples of the note.")));
    }

    /// <summary>In octaves above 1 Hz.</summary>
    public Curve.Path Over(double length, double pitch) => _octaves.Over(length, _isRelative ? Math.Log2(pitch) : 0);
}
