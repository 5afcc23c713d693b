namespace Orvane.Engine;

/// <summary>
/// Plays one clip at a time, independent of the time scale. A clip that is not looped ends after its length even without an audio
/// device.
/// </summary>
public sealed class AudioSource : Component
{
    private AudioClip? _clip;
    private Voice? _voice;
    private float _volume = 1;
    private bool _isLooped;
    private bool _isOn;
    private double _startedAt;
    private double? _pausedAt;

    /// <summary>Setting another clip stops playback. Unloading the clip does not.</summary>
    public AudioClip? Clip
    {
        get => _clip;
        set
        {
            if (_clip != value)
                Stop();
            _clip = value;
        }
    }

    public float Volume
    {
        get => _volume;
        set
        {
            _volume = value;
            if (_voice is not null)
                _voice.Volume = value;
        }
    }

    /// <summary>May change during playback; it takes effect at the end of the current repetition.</summary>
    public bool IsLooped
    {
        get => _isLooped;
        set
        {
            if (_isLooped == value)
                return;
            // A finished clip must not resume, and completed repetitions no longer count towards its length.
            _isOn &= !HasEnded;
            if (_isOn && _isLooped)
                _startedAt += Math.Floor(Passed / _clip!.Length) * _clip.Length;
            _isLooped = value;
            if (_voice is not null)
                _voice.IsLooped = value;
        }
    }

    public bool IsPlaying => _isOn && _pausedAt is null && !HasEnded;

    private double Passed => (_pausedAt ?? Time.Real) - _startedAt;
    private bool HasEnded => !_isLooped && Passed >= (_clip?.Length ?? 0);

    /// <summary>Plays the clip from its start, even if it is already playing.</summary>
    public void Play()
    {
        Stop();
        if (!_clip.IsAlive() || !IsRunning)
            return;
        _isOn = true;
        _startedAt = Time.Real;
        Game.Sound.StartCount++;
        AddVoice();
    }

    public void Stop()
    {
        _isOn = false;
        _pausedAt = null;
        if (_voice is not null)
            _voice.IsStopped = true;
        _voice = null;
    }

    public void Pause()
    {
        if (!IsPlaying)
            return;
        _pausedAt = Time.Real;
        if (_voice is not null)
            _voice.IsPaused = true;
    }

    /// <summary>Resumes after <see cref="Pause"/>. Does nothing otherwise.</summary>
    public void Resume()
    {
        if (_pausedAt is not { } pausedAt)
            return;
        _startedAt += Time.Real - pausedAt;
        _pausedAt = null;
        if (_voice is not null)
            _voice.IsPaused = false;
    }

    /// <summary>Makes a clip that is already playing audible on the game's new mixer, if it has one.</summary>
    internal void ChangeMixer()
    {
        _voice = null;
        if (_isOn && !HasEnded && _clip.IsAlive())
            AddVoice();
    }

    protected override void OnEnabled() => Game.Sound.Add(this);

    protected override void OnDisabled()
    {
        Stop();
        Game.Sound.Remove(this);
    }

    private void AddVoice()
    {
        if (Game.Sound.Mixer is not { } mixer)
            return;
        var start = (int)(Passed % _clip!.Length * AudioClip.Rate) * 2;
        _voice = new Voice(_clip.GetSamples(Game), _volume, _isLooped, start) { IsPaused = _pausedAt is not null };
        mixer.Add(_voice);
    }
}
