/*
 * Builds a pitched sound from sines at multiples of one frequency, a step of samples at a time.
 * Begin fixes the harmonics' relative strengths and creates the note's State. For each step, Fill
 * moves the frequency, sets the level that each harmonic must reach, sums the sines, and adds
 * growl and breath. Frequency, phase and levels carry over in State from step to step, which keeps
 * the sound free of jumps, so steps must run in order of time.
 */
using System.Runtime.Intrinsics;

namespace Orvane.Orchestra;

/// <summary>Additive synthesis of pitched layers: a tone, a plucked string or a voice.</summary>
internal sealed class Harmonics : Layer
{
    /// <summary>
    /// With 16 samples per step, the random drift gets a new goal every 1024 samples.
    /// </summary>
    private const int StepsPerWander = 64;
    private const double Inaudible = 1e-6;

    // Sample offsets within a step, four per vector.
    private static readonly Vector256<double>[] SampleOffsets =
        [.. Enumerable.Range(0, Step / 4).Select(i => Vector256.Create(4 * i + 1.0, 4 * i + 2, 4 * i + 3, 4 * i + 4))];

    private readonly string _kind;
    private readonly Frequency _frequency;
    private readonly double[] _strengths;
    private readonly double[] _vibrato;
    private readonly double[] _body;
    private readonly double _glow;
    private readonly double _pick;
    private readonly double _soft;
    private readonly double _damp;
    private readonly double _tilt;
    private readonly double _breath;
    private readonly double _rough;
    private readonly double _growl;
    private readonly Mouth? _mouth;

    public Harmonics(Line line)
        : base(line)
    {
        _kind = line.Kind;
        _frequency = new Frequency(line, "f", "1x");
        _strengths = line.List("h", 1);
        // Rate in Hz, depth in cents and delay in seconds. MoveTo reads all three, so a written
        // "vib" must give three values.
        _vibrato = line.List("vib", 0, 0, 0);
        _body = line.List("body");
        _glow = line.Get("glow", 0);
        _pick = line.Get("pick", 0.2);
        _soft = line.Get("soft", 2);
        _damp = line.Get("damp", 0.3);
        _tilt = line.Get("tilt", 1);
        _breath = line.Get("breath", 0);
        _rough = line.Get("rough", 0);
        _growl = line.Get("growl", 0);
        _mouth = _kind == "voice" ? new Mouth(line) : null;
    }

    protected override NoteState Begin(Note note, double cents, double length, double decay, SeededRandom random)
    {
        // A string lacks the harmonics that have a node where it is plucked: with pick=0.2, the
        // 5th and 10th vanish. At soft=2 each harmonic loses a further 2 dB, and a higher touch
        // reduces that loss. A voice falls as n to the power of -tilt, so tilt=1 gives 1, 1/2,
        // 1/3.
        double[] strengths = _kind switch
        {
            "tone" => _strengths,
            "string" => [.. Enumerable.Range(1, 40)
                .Select(n => Math.Sin(Math.PI * n * _pick) / n * Math.Pow(10, -(_soft - note.Touch) * (n - 1) / 20))],
            _ => [.. Enumerable.Range(1, 160).Select(n => Math.Pow(n, -_tilt))],
        };
        // The decay of 1 stands in for "no decay", because SetLevels divides by it.
        return new State(_frequency.Over(length, note.Pitch), strengths, _mouth?.Over(length), cents, decay > 0 ? decay : 1, random);
    }

    protected override void Fill(Span<double> samples, NoteState state, double time, double shape, double gain)
    {
        var sound = (State)state;
        // From here until the assignment below, sound.Hertz is the frequency at the start of the
        // step and target the one at its end. SetLevels and Add need both.
        var target = sound.MoveTo(time, _vibrato, _rough);
        var count = SetLevels(sound, target, time, shape, gain);
        Add(sound, count, (target - sound.Hertz) / Step, samples, out var phase);
        sound.Hertz = target;

        if (_growl > 0)
        {
            // Half the phase repeats every second period, which adds tones between the harmonics,
            // starting an octave below the note.
            for (var i = 0; i < samples.Length; i++)
                samples[i] *= 1 + _growl * Math.Sin(phase[i / 4][i % 4] / 2);
        }
        // Added after the growl, so the growl does not modulate the breath.
        if (_breath > 0)
            AddBreath(sound, phase, shape * gain * _breath, samples);
    }

    /// <summary>Computes the level that each harmonic must reach at the end of the step.</summary>
    /// <returns>The number of audible harmonics.</returns>
    private int SetLevels(State sound, double hertz, double time, double shape, double gain)
    {
        // Higher harmonics decay faster, by a constant factor from one harmonic to the next.
        var factor = _kind switch
        {
            "tone" => _glow == 0 ? 1 : Math.Pow(shape, _glow),
            "string" => Math.Pow(10, -3 * time / sound.Decay * _damp),
            _ => 1,
        };
        var level = shape * gain;
        // Uses the lower of the two frequencies, which has more harmonics below the limit, so one
        // that slides past MaxHertz during the step is still included and fades to 0. At 440 Hz
        // this gives 25 + 1 = 26.
        var most = Math.Min(sound.Strengths.Length, (int)(MaxHertz / Math.Max(Math.Min(sound.Hertz, hertz), 1)) + 1);
        var count = 0;
        for (var n = 1; n <= most; n++, level *= factor)
        {
            var place = n * hertz;
            // Fades harmonics out over the last 2000 Hz, so that a rising note does not drop them
            // abruptly: full strength up to 9000 Hz, half at 10000 Hz.
            var wanted = place < MaxHertz ? level * sound.Strengths[n - 1] * Math.Min((MaxHertz - place) / 2000, 1) : 0;
            if (sound.Speech is { } speech)
                wanted *= speech.At(place);
            foreach (var body in _body)
            {
                // A resonance doubles a harmonic at its centre and raises it by half at 20 % to
                // either side.
                var distance = 5 * (place - body) / body;
                wanted *= 1 + 1 / (1 + distance * distance);
            }
            sound.Slopes[n - 1] = (wanted - sound.Levels[n - 1]) / Step;
            // The current level counts too, so a harmonic that is going silent still gets its ramp
            // down. Silent ones below the last audible one stay in the count, because Add derives
            // each sine from its predecessors.
            if (Math.Abs(wanted) + Math.Abs(sound.Levels[n - 1]) > Inaudible)
                count = n;
        }
        // Add does not advance the levels above the count. They are zeroed so that these harmonics
        // start from silence when they return.
        sound.Levels.AsSpan(count).Clear();
        return count;
    }

    /// <summary>
    /// Sums the harmonics, deriving each sine from the two below it. Vectorised because the scalar loop was ten times slower.
    /// </summary>
    private static void Add(State sound, int count, double slide, Span<double> samples, out Vector256<double>[] phases)
    {
        phases = sound.Phases;
        const double turn = 2 * Math.PI / Track.Rate;
        for (var lane = 0; lane < SampleOffsets.Length; lane++)
        {
            var place = SampleOffsets[lane];
            // Sums the frequency of every sample up to this one: Hertz * p plus slide * (1 + ... +
            // p), which is slide * p * (p + 1) / 2.
            var phase = Vector256.Create(sound.Phase)
                + turn * (place * sound.Hertz + 0.5 * slide * place * (place + Vector256<double>.One));
            phases[lane] = phase;
            var (sine, cosine) = Vector256.SinCos(phase);
            var twice = cosine + cosine;
            var (before, sum) = (Vector256<double>.Zero, Vector256<double>.Zero);
            // Uses sin((n + 1)a) = 2 cos(a) sin(na) - sin((n - 1)a), starting from sin(0) = 0 and
            // sin(a).
            for (var n = 0; n < count; n++)
            {
                sum += (Vector256.Create(sound.Levels[n]) + place * sound.Slopes[n]) * sine;
                (before, sine) = (sine, twice * sine - before);
            }
            sum.CopyTo(sound.Sum, 4 * lane);
        }
        // The sum covers a whole step, but a note's last step may ask for fewer samples.
        sound.Sum.AsSpan(0, samples.Length).CopyTo(samples);
        for (var n = 0; n < count; n++)
            sound.Levels[n] += sound.Slopes[n] * Step;
        // Wrap at two turns, because the growl uses half the phase.
        sound.Phase = phases[^1][3] % (4 * Math.PI);
    }

    /// <summary>Adds breath noise, filtered by the formants and modulated by the voice's phase.</summary>
    private static void AddBreath(State sound, Vector256<double>[] phases, double strength, Span<double> samples)
    {
        // Speech exists only for the kind "voice", the layer for which Line accepts "breath".
        var speech = sound.Speech!;
        // Filter is a struct that changes itself, so it is tuned and run in place in the array. A
        // copy in a local variable would lose its memory between samples.
        for (var k = 0; k < sound.BreathFilters.Length; k++)
            sound.BreathFilters[k].Tune(speech.Frequencies[k], 4);
        for (var i = 0; i < samples.Length; i++)
        {
            // The noise swells and fades between 0.2 and 1 of its strength once per period of the
            // voice.
            var air = sound.Random.Next() * strength * (0.6 + 0.4 * Math.Cos(phases[i / 4][i % 4]));
            for (var k = 0; k < sound.BreathFilters.Length; k++)
                samples[i] += sound.BreathFilters[k].Run(air).Band * speech.Gain;
        }
    }

    private sealed class State(
        Curve.Path frequency, double[] strengths, Mouth.Speech? speech, double cents, double decay, SeededRandom random) : NoteState
    {
        private double _wander;
        private double _wanderTo;
        private int _steps;

        /// <summary>
        /// The curve is in octaves above 1 Hz. Detuning is left out here, so the first step slides
        /// to it.
        /// </summary>
        public double Hertz = Math.Pow(2, frequency[0]);
        public double Phase;

        public double[] Strengths => strengths;
        public Mouth.Speech? Speech => speech;
        public double Decay => decay;
        public SeededRandom Random => random;
        /// <summary>
        /// Starts at zero, so every harmonic ramps up from silence in the first step.
        /// </summary>
        public double[] Levels { get; } = new double[strengths.Length];
        public double[] Slopes { get; } = new double[strengths.Length];
        public Filter[] BreathFilters { get; } = new Filter[3];
        public double[] Sum { get; } = new double[Step];
        public Vector256<double>[] Phases { get; } = new Vector256<double>[Step / 4];

        /// <summary>Advances to the given time and returns the frequency, including vibrato and roughness.</summary>
        public double MoveTo(double time, double[] vibrato, double rough)
        {
            // Counts calls as steps, so MoveTo must run exactly once per step. The drift covers 5
            // % of the remaining distance each time and so moves without jumps.
            if (_steps++ % StepsPerWander == 0)
                _wanderTo = random.Next();
            _wander += 0.05 * (_wanderTo - _wander);
            speech?.MoveTo(time);
            // Vibrato fades in over 0.25 s after its delay: with vib=5,30,0.2 it starts at 0.2 s
            // and reaches 30 cents at 0.45 s.
            var bend = cents + rough * _wander
                + vibrato[1] * Math.Clamp((time - vibrato[2]) / 0.25, 0, 1) * Math.Sin(2 * Math.PI * vibrato[0] * time);
            return Math.Pow(2, frequency[time] + bend / 1200);
        }
    }
}
