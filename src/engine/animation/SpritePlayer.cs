namespace Orvane.Engine;

/// <summary>
/// Shows a character or an effect and plays its motions. Its own units are those of the rig times the skin's scale, y up, with the
/// ground point at the origin. A motion ends on its last frame and stays there until another one is played.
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
    private double _return;
    private double _frame;
    private int _nextEvent;
    private double _now;

    /// <summary>Another skin of the same rig changes the looks and nothing else.</summary>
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
                Forget();
        }
    }

    /// <summary>What plays by itself whenever the player is switched on and shows nothing else; empty for nothing.</summary>
    public string StartMotion { get; set; } = "";

    /// <summary>How often a motion plays when it is not said: 0 for ever.</summary>
    public int Times { get; set; }

    public Clock Clock { get; set; }

    /// <summary>Laid over what the body does, until it is taken off: the name of a face motion; empty for none.</summary>
    public string Face { get; set; } = "";

    /// <summary>Of the whole, from 0 to 1.</summary>
    public float Opacity { get; set; } = 1;

    /// <summary>Called once after the last frame of the last round. A new motion may start inside.</summary>
    public Action? Ended { get; set; }

    /// <summary>Called with the text of every event that has been passed, in order.</summary>
    public Action<string>? EventPassed { get; set; }

    public IReadOnlyList<Motion> Motions => _skin?.Rig.Motions ?? [];

    /// <summary>The index of the motion that was played last; -1 before.</summary>
    public int Current { get; private set; } = -1;
    public bool IsPlaying { get; private set; }
    public bool IsPaused { get; set; }

    /// <summary>True when what plays has no last round.</summary>
    public bool IsEndless => IsPlaying && _times == 0;

    /// <summary>How long a frame lasts on the player's clock.</summary>
    public double SecondsPerFrame => 1 / (Motion.FramesPerSecond * (_rate == 0 ? 1 : _rate));

    /// <summary>Of what plays: the frame it begins on, and the last one it shows.</summary>
    public int FirstFrame => (int)_first;
    public int LastFrame => Math.Max((int)_first, (int)_end - 1);

    /// <summary>The frame shown, with its fraction.</summary>
    public double Frame => _frame;

    /// <summary>-1 when the character has no such motion.</summary>
    public int IndexOf(string motion) => _skin?.Rig.IndexOf(motion) ?? -1;

    /// <summary>Plays a motion by its name, see the other overload; false when the character has none of that name.</summary>
    public bool Play(string motion, int times = -1) => Play(IndexOf(motion), times);

    /// <summary>
    /// Plays a motion, or a stretch of it between two labels moved by some frames. The one that already runs goes on as it is.
    /// </summary>
    /// <param name="times">0 for ever; -1 for <see cref="Times"/>.</param>
    /// <param name="startFrame">Where to begin; -1 for the beginning of the stretch.</param>
    /// <param name="rate">2 for twice as fast; 0 as usual.</param>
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
            ForgetPose();
        else
            KeepPose();
        var idle = IndexOf("idle");
        _motion = next;
        _body = next.IsFace && idle >= 0 ? Motions[idle] : next;
        Current = motion;
        _times = times < 0 ? Times : times;
        _rate = rate;
        _first = Bound(labelStart, 0, offsetStart == int.MinValue ? 0 : offsetStart);
        _end = Math.Max(_first + 1, Bound(labelEnd, _body.Length, offsetEnd == int.MaxValue ? 0 : offsetEnd));
        _return = Math.Clamp(_body.FrameOf("loop"), _first, _end - 1);
        _frame = startFrame < 0 ? _first : Math.Clamp(startFrame, _first, _end);
        _nextEvent = EventFrom(_frame);
        _now = Time.Now(Clock);
        _version++;
        IsPlaying = true;
        return true;
    }

    /// <summary>Stays on the frame that is shown; the end is not called.</summary>
    public void Stop()
    {
        IsPlaying = false;
        _version++;
    }

    /// <summary>Back to how the template made it; whoever lends it gives it a skin.</summary>
    public void OnReuse()
    {
        Forget();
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
        MoveParts();
    }

    private void Forget()
    {
        Stop();
        (_motion, _body, Current) = (null, null, -1);
        PrepareParts();
    }

    private double Bound(string label, int usual, int offset)
    {
        var frame = label.Length > 0 && _body!.FrameOf(label) is >= 0 and var marked ? marked : usual;
        return Math.Clamp(frame + offset, 0, _body!.Length);
    }

    private int EventFrom(double frame)
    {
        var index = 0;
        while (index < _body!.Events.Count && _body.Events[index].Frame < frame)
            index++;
        return index;
    }

    /// <summary>Moves on, passing every event on the way, however many rounds that takes.</summary>
    private void Advance(double frames)
    {
        // Sums of frame times miss whole frames by a hair.
        const double hair = 1e-6;
        var version = _version;
        while (true)
        {
            var next = Math.Min(_frame + frames, _end);
            while (_nextEvent < _body!.Events.Count && _body.Events[_nextEvent].Frame <= next + hair)
            {
                var text = _body.Events[_nextEvent++].Text;
                EventPassed?.Invoke(text);
                if (version != _version)
                    return;
            }
            frames -= _end - _frame;
            _frame = next;
            if (frames < -hair)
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
            _frame = _return;
            _nextEvent = EventFrom(_frame);
        }
    }
}
