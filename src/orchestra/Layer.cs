/*
 * Plays a note as one or more detuned copies of a sound source and mixes them into a track. Play
 * spreads the copies, and PlayOne works out each one's timing, level and position, calls Begin
 * once, and then calls Fill step by step. Subclasses make the samples; envelope, volume curve and
 * tremolo are worked out here and passed to them as factors. The layer itself holds only settings,
 * and whatever changes during a note lives in its NoteState, so one layer can play many notes.
 */
namespace Orvane.Orchestra;

/// <summary>One sound source of a recipe. Parameters are recomputed every few samples and interpolated linearly.</summary>
internal abstract class Layer
{
    protected const int Step = 16;
    protected const double MaxHertz = 11000;

    /// <summary>
    /// Kept so that SaidBy can build the layer again with a cat's settings merged in.
    /// </summary>
    private readonly Line _line;
    private readonly double? _length;
    private readonly double _at;
    private readonly double _attack;
    private readonly double _release;
    private readonly double _decay;
    private readonly double _key;
    private readonly double _touch;
    private readonly double _pan;
    private readonly double[] _tremble;
    private readonly double[] _copies;
    private readonly Curve _volume;

    protected Layer(Line line)
    {
        _line = line;
        _length = line.Has("len") ? line.Get("len", 0) : null;
        _at = line.Get("at", 0);
        _attack = line.Get("attack", 0.003);
        _release = line.Get("release", 0.03);
        _decay = line.Get("decay", 0);
        _key = line.Get("key", 0);
        _touch = line.Get("touch", 0);
        _pan = line.Get("pan", 0);
        _tremble = line.List("trem", 0, 0);
        _copies = line.List("copies", 1, 0);
        _volume = Curve.Parse(line, line.Text("vol", "0"), line.Parse);
    }

    /// <summary>
    /// Every kind here except "noise" becomes a Harmonics layer, which treats anything but "tone"
    /// and "string" as a voice.
    /// </summary>
    public static bool IsKind(string word) => word is "tone" or "string" or "voice" or "noise";

    public static Layer Create(Line line) => line.Kind == "noise" ? new Noise(line) : new Harmonics(line);

    /// <summary>For a voice layer, returns a copy with the cat's settings applied. Other layers are unchanged.</summary>
    public Layer SaidBy(Line cat) => _line.Kind == "voice" ? Create(_line.With(cat)) : this;

    public void Play(Note note, Track track, SeededRandom random)
    {
        var count = (int)_copies[0];
        for (var i = 0; i < count; i++)
        {
            // Runs from -1 to 1: three copies get -1, 0 and 1. A single copy is a case of its own
            // because count - 1 would be 0.
            var side = count == 1 ? 0 : 2.0 * i / (count - 1) - 1;
            // Dividing by the square root keeps the total power about equal, since detuned copies
            // add up in power, not in amplitude.
            PlayOne(note with { Gain = note.Gain / Math.Sqrt(count), Pan = note.Pan + 0.4 * side }, side * _copies[1], track, random);
        }
    }

    /// <summary>Generates the next step of samples (or the remainder), which ends at <paramref name="time"/>.</summary>
    /// <param name="shape">The envelope's value, from 0 to 1.</param>
    /// <param name="gain">The gain apart from the envelope.</param>
    protected abstract void Fill(Span<double> samples, NoteState state, double time, double shape, double gain);

    /// <summary>
    /// Runs once per copy, before its first Fill. The returned state goes to every Fill of that
    /// copy.
    /// </summary>
    protected abstract NoteState Begin(Note note, double cents, double length, double decay, SeededRandom random);

    private void PlayOne(Note note, double cents, Track track, SeededRandom random)
    {
        // A null "len" makes the product null, so the note's own length applies, unstretched. With
        // len=0.4 and a stretch of 2, the length is 0.8 s.
        var length = _length * note.Stretch ?? note.Length;
        // The decay follows the pitch relative to 440 Hz: with key=-1, a note at 880 Hz decays in
        // half the time.
        var decay = _decay * Math.Pow(note.Pitch > 0 ? note.Pitch / 440 : 1, _key);
        // At 1.25 times the decay the sound is down by 75 dB, so the rest is not computed.
        var total = decay > 0 ? Math.Min(length + _release, decay * 1.25) : length + _release;
        var gain = note.Gain * Math.Pow(10, _touch * note.Touch / 20);
        // Maps -1..1 to 0..90 degrees, so the squares of both gains add up to 1. The centre gives
        // 0.71 on each side.
        var pan = (Math.Clamp(note.Pan + _pan, -1, 1) + 1) * Math.PI / 4;
        var (left, right) = (Math.Cos(pan), Math.Sin(pan));
        var start = (int)Math.Round((note.Start + _at * note.Stretch) * Track.Rate);
        var count = (int)(total * Track.Rate);
        var volume = _volume.Over(length);
        var state = Begin(note, cents, length, decay, random);

        Span<double> step = stackalloc double[Step];
        for (var from = 0; from < count; from += Step)
        {
            // The buffer is reused, so Fill must overwrite it. A shorter last step still gets the
            // time of a full step's end, which keeps the slope of its ramps right.
            var samples = step[..Math.Min(Step, count - from)];
            var time = (double)(from + Step) / Track.Rate;
            // With trem=6,0.4 the level swings between 1 and 0.6 six times a second.
            var tremble = 1 - _tremble[1] * (0.5 - 0.5 * Math.Cos(2 * Math.PI * _tremble[0] * time));
            Fill(samples, state, time, Envelope(time, length, decay), gain * Math.Pow(10, volume[time] / 20) * tremble);
            track.Add(start + from, samples, left, right);
        }
    }

    private double Envelope(double time, double length, double decay)
    {
        // An attack or release of 0 never reaches its division, because the comparison before it
        // already decides the case.
        var shape = time < _attack ? Math.Pow(Math.Sin(Math.PI / 2 * time / _attack), 2) : 1;
        if (time > length)
            shape *= time >= length + _release ? 0 : Math.Pow(Math.Cos(Math.PI / 2 * (time - length) / _release), 2);
        // The decay is the time in which the sound falls by 60 dB, to a thousandth.
        return decay > 0 ? shape * Math.Pow(10, -3 * time / decay) : shape;
    }

    /// <summary>The state of one note between steps.</summary>
    protected abstract class NoteState;
}
