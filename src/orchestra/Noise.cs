/*
 * Shapes random samples with two equal filters in a row, either low-pass or band-pass. Begin gives
 * a note its own State, and Fill retunes the filters once per call, then writes the samples.
 * Filter memory and level stay in the State, so the next call continues without a jump.
 */
namespace Orvane.Orchestra;

/// <summary>White noise through two filters, normalised to the level of a tone regardless of bandwidth.</summary>
internal sealed class Noise(Line line) : Layer(line)
{
    private readonly bool _isBand = line.Has("band");
    private readonly Frequency _frequency = new(line, line.Has("band") ? "band" : "low", "3000");
    private readonly double _q = line.Get("q", line.Has("band") ? 1.5 : 0.7);

    protected override NoteState Begin(Note note, double cents, double length, double decay, SeededRandom random) =>
        new State(_frequency.Over(length, note.Pitch), random);

    protected override void Fill(Span<double> samples, NoteState state, double time, double shape, double gain)
    {
        var noise = (State)state;
        // The curve holds powers of two, so 10 means 1024 Hz.
        var hertz = Math.Min(Math.Pow(2, noise.Frequency[time - (double)Step / Track.Rate]), MaxHertz);
        noise.First.Tune(hertz, _q);
        noise.Second.Tune(hertz, _q);
        // A low frequency or a high q lets less noise through, so the level rises to make up for
        // it: a quarter of the frequency doubles it. The level glides there in equal steps.
        var slope = (shape * gain * Math.Sqrt(42000 * _q / hertz) - noise.Level) / Step;
        for (var i = 0; i < samples.Length; i++)
        {
            noise.Level += slope;
            samples[i] = noise.Level * Pass(ref noise.Second, Pass(ref noise.First, noise.Random.Next()));
        }
    }

    private double Pass(ref Filter filter, double x)
    {
        var (low, band) = filter.Run(x);
        return _isBand ? band : low;
    }

    private sealed class State(Curve.Path frequency, SeededRandom random) : NoteState
    {
        /// <summary>
        /// Fields, because Pass takes them by reference to update them in place.
        /// </summary>
        public Filter First, Second;
        public double Level;

        public Curve.Path Frequency => frequency;
        public SeededRandom Random => random;
    }
}
