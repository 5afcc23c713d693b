namespace Orvane.Engine;

/// <summary>
/// Displays a character or an effect and plays its motions. Local units are rig units times the skin's scale, y up, with the
/// ground point at the origin. A finished motion holds its last frame until another one is played.
/// </summary>
public sealed partial class SpritePlayer : Graphic, IReusable
{
    private Skin? _skin;
    private Motion? _motion;
    private Motion? _body;
    private int _version;
    private int _times;
    private float _rate;
    private double _first;
    private double _end;
    private double _loopStart;
    private double _frame;
    private int _nextEvent;
    private double _now;

    /// <summary>Switching to a skin with the same rig keeps the current motion running.</summary>
    public Skin? Skin
    {
        get => _skin;
        set
        {
            if (_skin == value)
                return;
            var isSameRig = value is not null && value.Rig == _skin?.Rig;
            _skin = value;
            if (!isSameRig)
                ResetPlayback();
        }
    }

    /// <summary>The motion that starts when the player is enabled and has no other motion, or empty.</summary>
    public string StartMotion { get; set; } = "";

    /// <summary>The default number of repetitions; 0 loops forever.</summary>
    public int Times { get; set; }

    public Clock Clock { get; set; }

    /// <summary>Name of a face motion that overlays the body's motion, or empty.</summary>
    public string Face { get; set; } = "";

    /// <summary>Opacity of the whole character, from 0 to 1.</summary>
    public float Opacity { get; set; } = 1;

    /// <summary>Called once after the last repetition. The handler may start a new motion.</summary>
    public Action? Ended { get; set; }

    /// <summary>Called with the text of each event as playback passes it.</summary>
    public Action<string>? EventPassed { get; set; }

    public IReadOnlyList<Motion> Motions => _skin?.Rig.Motions ?? [];

    /// <summary>Index of the most recently played motion, or -1.</summary>
    public int Current { get; private set; } = -1;
    public bool IsPlaying { get; private set; }
    public bool IsPaused { get; set; }

    /// <summary>True while a motion loops forever.</summary>
    public bool IsEndless => IsPlaying && _times == 0;

    /// <summary>How long a frame lasts on the player's clock.</summary>
    public double SecondsPerFrame => 1 / (Motion.FramesPerSecond * (_rate == 0 ? 1 : _rate));

    /// <summary>The first frame of the range being played.</summary>
    public int FirstFrame => (int)_first;
    public int LastFrame => Math.Max((int)_first, (int)_end - 1);

    /// <summary>The current frame, including its fraction.</summary>
    public double Frame => _frame;

    /// <summary>The index of a motion, or -1 if the character has no such motion.</summary>
    public int IndexOf(string motion) => _skin?.Rig.IndexOf(motion) ?? -1;

    /// <summary>Plays a motion by name. Returns false if the character has no such motion.</summary>
    public bool Play(string motion, int times = -1) => Play(IndexOf(motion), times);

    /// <summary>
    /// Plays a motion, or the range between two labels, each offset by some frames. Does nothing if that motion is already
    /// playing.
    /// </summary>
    /// <param name="times">Repetitions: 0 loops forever, -1 uses <see cref="Times"/>.</param>
    /// <param name="startFrame">The frame to start on, or -1 for the start of the range.</param>
    /// <param name="rate">Speed factor; 0 means normal speed.</param>
    public bool Play(
        int motion, int times = -1, int startFrame = -1, float rate = 0,
        string labelStart = "", int offsetStart = int.MinValue, string labelEnd = "", int offsetEnd = int.MaxValue)
    {
        if (motion < 0 || motion >= Motions.Count)
            return false;
        if (motion == Current && IsPlaying)
            return true;

        var next = Motions[motion];
        if (next.IsCut || _motion is { IsCut: true })
            SkipBlend();
        else
            BeginBlend();
        var idle = IndexOf("idle");
        _motion = next;
        _body = next.IsFace && idle >= 0 ? Motions[idle] : next;
        Current = motion;
        _times = times < 0 ? Times : times;
        _rate = rate;
        _first = Bound(labelStart, 0, offsetStart == int.MinValue ? 0 : offsetStart);
        _end = Math.Max(_first + 1, Bound(labelEnd, _body.Length, offsetEnd == int.MaxValue ? 0 : offsetEnd));
        _loopStart = Math.Clamp(_body.FrameOf("loop"), _first, _end - 1);
        _frame = startFrame < 0 ? _first : Math.Clamp(startFrame, _first, _end);
        _nextEvent = EventFrom(_frame);
        _now = Time.Now(Clock);
        _version++;
        IsPlaying = true;
        return true;
    }

    /// <summary>Freezes on the current frame without calling <see cref="Ended"/>.</summary>
    public void Stop()
    {
        IsPlaying = false;
        _version++;
    }

    /// <summary>Resets the player to its template state. The code that takes it from the pool sets the skin.</summary>
    public void OnReuse()
    {
        ResetPlayback();
        (Ended, EventPassed) = (null, null);
        (Face, Opacity, Color, IsPaused) = ("", 1, Color.White, false);
        if (StartMotion.Length > 0)
            Play(StartMotion);
    }

    protected override void OnEnabled()
    {
        _now = Time.Now(Clock);
        if (_motion is null && StartMotion.Length > 0)
            Play(StartMotion);
    }

    protected override void OnAnimate()
    {
        if (!_skin.IsAlive())
            return;
        var now = Time.Now(Clock);
        var frames = IsPaused ? 0 : (now - _now) / SecondsPerFrame;
        _now = now;
        _blended += (float)frames;
        if (IsPlaying && !IsPaused)
            Advance(frames);
        UpdatePose();
    }

    private void ResetPlayback()
    {
        Stop();
        (_motion, _body, Current) = (null, null, -1);
        PrepareParts();
    }

    private double Bound(string label, int fallback, int offset)
    {
        var frame = label.Length > 0 && _body!.FrameOf(label) is >= 0 and var marked ? marked : fallback;
        return Math.Clamp(frame + offset, 0, _body!.Length);
    }

    private int EventFrom(double frame)
    {
        var index = 0;
        while (index < _body!.Events.Count && _body.Events[index].Frame < frame)
            index++;
        return index;
    }

    /// <summary>Advances playback, raising every event on the way, across repetitions if needed.</summary>
    private void Advance(double frames)
    {
        // Tolerance for rounding errors in summed frame times.
        const double epsilon = 1e-6;
        var version = _version;
        while (true)
        {
            var next = Math.Min(_frame + frames, _end);
            while (_nextEvent < _body!.Events.Count && _body.Events[_nextEvent].Frame <= next + epsilon)
            {
                var text = _body.Events[_nextEvent++].Text;
                EventPassed?.Invoke(text);
                if (version != _version)
                    return;
            }
            frames -= _end - _frame;
            _frame = next;
            if (frames < -epsilon)
                return;

            if (_times == 1)
            {
                IsPlaying = false;
                _frame = _end;
                Ended?.Invoke();
                return;
            }
            if (_times > 1)
                _times--;
            frames = Math.Max(0, frames);
            _frame = _loopStart;
            _nextEvent = EventFrom(_frame);
        }
    }
}
