/*
 * Filters both channels for how the ear weighs pitch, sums their squares into 100 ms hops, and
 * adds up hops into overlapping windows. Level turns a window's energy into LUFS. Score uses
 * Integrated to bring a part's track, and then the whole mix, to a wanted loudness.
 */
namespace Orvane.Orchestra;

/// <summary>Measures perceived loudness in LUFS (ITU-R BS.1770).</summary>
internal static class Loudness
{
    private const int Hop = Track.Rate / 10;
    private const int HopsInWindow = 4;
    private const double Silence = -120;

    /// <summary>Gated loudness for music, which ignores pauses.</summary>
    public static double Integrated(Track track)
    {
        var windows = Windows(track).Where(energy => Level(energy) > -70).ToList();
        if (windows.Count == 0)
            return Silence;
        // Averages are taken of energies, not of decibels. With windows at -20 and -40 the mean is
        // about -23 and the gate -33, so the quiet window drops out and the result is -20. The
        // loudest window is never below the mean, so the last average has at least one value.
        var gate = Level(windows.Average()) - 10;
        return Level(windows.Where(energy => Level(energy) > gate).Average());
    }

    /// <summary>The loudness of the loudest window, for short sounds.</summary>
    public static double MaxMomentary(Track track) => Level(Windows(track).Max());

    /// <summary>
    /// The tiny addend keeps the logarithm finite when the energy is 0.
    /// </summary>
    private static double Level(double energy) => -0.691 + 10 * Math.Log10(energy + 1e-12);

    /// <summary>The energy of 400 ms windows at 100 ms intervals, padded with silence at both ends.</summary>
    private static double[] Windows(Track track)
    {
        // The extra hops let the last samples, even in a partial hop, count in four windows like
        // the others.
        var hops = new double[track.Length / Hop + HopsInWindow];
        foreach (var side in (float[][])[track.Left, track.Right])
        {
            // Filters remember past samples, so each channel starts with a fresh pair.
            var (shelf, rumble) = (Biquad.Shelf(), Biquad.HighPass());
            for (var i = 0; i < side.Length; i++)
            {
                var heard = rumble.Run(shelf.Run(side[i]));
                hops[i / Hop] += heard * heard;
            }
        }
        var windows = new double[hops.Length];
        for (var i = 0; i < hops.Length; i++)
        {
            for (var hop = Math.Max(0, i - HopsInWindow + 1); hop <= i; hop++)
                windows[i] += hops[hop] / (HopsInWindow * Hop);
        }
        return windows;
    }

    /// <summary>The standard's two weighting filters, computed for our sample rate.</summary>
    private struct Biquad
    {
        private double _b0, _b1, _b2, _a1, _a2, _s1, _s2;

        public static Biquad Shelf()
        {
            var f = Math.Tan(Math.PI * 1681.97445 / Track.Rate);
            const double q = 0.70717524;
            // About 1.58, the gain at high frequencies; low ones pass unchanged.
            var high = Math.Pow(10, 3.99984385 / 20);
            var middle = Math.Pow(high, 0.49966677);
            var a = 1 + f / q + f * f;
            return new Biquad
            {
                _b0 = (high + middle * f / q + f * f) / a,
                _b1 = 2 * (f * f - high) / a,
                _b2 = (high - middle * f / q + f * f) / a,
                _a1 = 2 * (f * f - 1) / a,
                _a2 = (1 - f / q + f * f) / a,
            };
        }

        public static Biquad HighPass()
        {
            var f = Math.Tan(Math.PI * 38.1354709 / Track.Rate);
            const double q = 0.50032704;
            var a = 1 + f / q + f * f;
            // The first three factors add up to 0, so a constant offset is removed.
            return new Biquad { _b0 = 1, _b1 = -2, _b2 = 1, _a1 = 2 * (f * f - 1) / a, _a2 = (1 - f / q + f * f) / a };
        }

        public double Run(double x)
        {
            var y = _b0 * x + _s1;
            // Must run before _s2 is overwritten, because it needs the value from the previous
            // sample.
            _s1 = _b1 * x - _a1 * y + _s2;
            _s2 = _b2 * x - _a2 * y;
            return y;
        }
    }
}
