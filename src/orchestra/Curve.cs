/*
 * Turns a text of values joined by ">" into a smooth function of time. Parse keeps the points
 * independent of any length, Over places them on a scale of seconds, and the resulting Path is
 * then read by time. A Curve is not changed once built, so one can serve many notes, each with a
 * Path of its own.
 */
namespace Orvane.Orchestra;

/// <summary>A value that changes over time, written "520>780@.3>480". Points are interpolated smoothly without overshoot.</summary>
internal sealed class Curve
{
    private readonly double[] _values;

    // Fractions of the length, or seconds.
    private readonly double[] _times;
    private readonly bool[] _areSeconds;

    private Curve(double[] values, double[] times, bool[] areSeconds) => (_values, _times, _areSeconds) = (values, times, areSeconds);

    public Curve(double value)
        : this([value], [0], [false]) { }

    /// <summary>
    /// The caller's delegate reads the values and so chooses their unit: Layer passes plain
    /// numbers, Frequency passes logarithms.
    /// </summary>
    public static Curve Parse(Line line, string text, Func<string, double> value)
    {
        var points = text.Split('>');
        var values = new double[points.Length];
        var times = new double[points.Length];
        var areSeconds = new bool[points.Length];
        for (var i = 0; i < points.Length; i++)
        {
            var halves = points[i].Split('@');
            values[i] = value(halves[0]);
            areSeconds[i] = halves.Length > 1 && halves[1].EndsWith('s');
            // Without a time of its own, the first point gets 0 and the last gets 1. One in
            // between is marked NaN for the loop below.
            times[i] = halves.Length > 1 ? line.Parse(halves[1].TrimEnd('s')) : i == 0 ? 0 : i == points.Length - 1 ? 1 : double.NaN;
        }
        for (var i = 1; i < times.Length; i++)
        {
            if (!double.IsNaN(times[i]))
                continue;
            var next = Array.FindIndex(times, i, time => !double.IsNaN(time));
            // Spaces untimed points evenly up to the next timed one: in "a>b>c>d", b gets 0 + 1/3
            // and c gets 1/3 + (2/3)/2 = 2/3.
            times[i] = times[i - 1] + (times[next] - times[i - 1]) / (next - i + 1);
        }
        return new Curve(values, times, areSeconds);
    }

    /// <summary>Scales the curve to a length in seconds and adds <paramref name="shift"/> to all values.</summary>
    public Path Over(double length, double shift = 0)
    {
        var values = shift == 0 ? _values : [.. _values.Select(value => value + shift)];
        var at = new double[values.Length];
        // Keeps the points at least 0.1 ms apart, because Rise divides by their distance. With a
        // length of 2, "@.3" lands at 0.6 s, but "@.3s" stays at 0.3 s.
        for (var i = 0; i < at.Length; i++)
            at[i] = Math.Max(_areSeconds[i] ? _times[i] : _times[i] * length, i == 0 ? 0 : at[i - 1] + 1e-4);
        return new Path(values, at);
    }

    /// <summary>A monotone cubic spline: the slope at a point is the harmonic mean of the adjacent slopes, or 0 at an extremum.</summary>
    public sealed class Path
    {
        private readonly double[] _values;
        private readonly double[] _at;
        private readonly double[] _slopes;

        public Path(double[] values, double[] at)
        {
            (_values, _at, _slopes) = (values, at, new double[values.Length]);
            if (values.Length == 1)
                return;
            for (var i = 1; i < values.Length - 1; i++)
            {
                var (before, after) = (Rise(i), Rise(i + 1));
                // Slopes of 1 and 3 give 1.5. The test also prevents 0/0 where both sides are
                // flat.
                _slopes[i] = before * after <= 0 ? 0 : 2 * before * after / (before + after);
            }
            (_slopes[0], _slopes[^1]) = (Rise(1), Rise(values.Length - 1));
        }

        public double this[double time]
        {
            get
            {
                if (_values.Length == 1 || time <= _at[0])
                    return _values[0];
                if (time >= _at[^1])
                    return _values[^1];
                // The time lies before the last point here, so the search ends within the array.
                var i = 1;
                while (time > _at[i])
                    i++;
                var width = _at[i] - _at[i - 1];
                var x = (time - _at[i - 1]) / width;
                var y = 1 - x;
                // Cubic Hermite form. The slopes are per second, so they are multiplied by the
                // width of the interval.
                return _values[i - 1] * y * y * (1 + 2 * x) + _values[i] * x * x * (1 + 2 * y)
                    + width * (_slopes[i - 1] * x * y * y - _slopes[i] * x * x * y);
            }
        }

        private double Rise(int i) => (_values[i] - _values[i - 1]) / (_at[i] - _at[i - 1]);
    }
}
