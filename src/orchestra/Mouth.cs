/*
 * Turns a line's "mouth" letters into five curves, one for each resonance and one for the level.
 * Over fits them to a length and returns a Speech. MoveTo sets the formants for a moment, and At
 * then answers for that moment, so MoveTo has to come first.
 */
namespace Orvane.Orchestra;

/// <summary>Formant filter for voices: four resonances in Hz and a level in dB, interpolated from letter to letter.</summary>
internal sealed class Mouth
{
    public const int Resonances = 4;

    private static readonly Dictionary<string, double[]> Letters = new()
    {
        ["m"] = [420, 1500, 3300, 4700, -13],
        ["n"] = [480, 2200, 3400, 4800, -11],
        ["i"] = [620, 3000, 3900, 5200, -3],
        ["e"] = [850, 2700, 3700, 5100, -1],
        ["a"] = [1250, 2200, 3600, 5000, 0],
        ["o"] = [900, 1500, 3300, 4800, -1],
        ["u"] = [600, 1150, 3100, 4600, -4],
    };

    private readonly Curve[] _curves;
    private readonly double _size;

    public Mouth(Line line)
    {
        _size = line.Get("size", 1);
        // Parses the same text once per column of the table: k from 0 to 3 picks a frequency, k =
        // 4 the level.
        _curves = [.. Enumerable.Range(0, Resonances + 1).Select(k => Curve.Parse(
            line, line.Text("mouth", "a"), letter => Letters.TryGetValue(letter, out var form)
                ? form[k]
                : throw line.Error($"Unknown mouth letter \"{letter}\".")))];
    }

    public Speech Over(double length) => new([.. _curves.Select(curve => curve.Over(length))], _size);

    /// <summary>The formants at one moment of a word.</summary>
    public sealed class Speech(Curve.Path[] paths, double size)
    {
        private double _strength;

        public double[] Frequencies { get; } = new double[Resonances];
        public double Gain { get; private set; }

        public void MoveTo(double time)
        {
            // Decibels become a factor: -13 gives about 0.22.
            Gain = Math.Pow(10, paths[Resonances][time] / 20);
            _strength = Gain;
            for (var k = 0; k < Resonances; k++)
            {
                // A larger size lowers the resonances: with size 2, 1250 Hz becomes 625 Hz.
                Frequencies[k] = paths[k][time] / size;
                // Multiplying by the squared frequencies makes At(0) equal to Gain, wherever the
                // resonances lie.
                _strength *= Frequencies[k] * Frequencies[k];
            }
        }

        /// <summary>The filter's gain at a frequency.</summary>
        public double At(double hertz)
        {
            var resistance = 1.0;
            foreach (var f in Frequencies)
            {
                // At a resonance the distance is 0 and the width alone limits the peak. For f =
                // 700 the width is 220, so that resonance amplifies by 700 / 220, about 3.2.
                var (distance, width) = (f * f - hertz * hertz, 120 + f / 7);
                resistance *= distance * distance + hertz * hertz * width * width;
            }
            return _strength / Math.Sqrt(resistance);
        }
    }
}
