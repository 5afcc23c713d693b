namespace Orvane.Engine;

/// <summary>The audio state of a game. Clips take their normal time even without an audio device.</summary>
public sealed class Sound
{
    private readonly List<AudioSource> _sources = [];
    private Mixer? _mixer;
    private float _volume = 1;
    private bool _isMuted;

    /// <summary>Set by a host that has an audio device. What is playing continues on a new one.</summary>
    public Mixer? Mixer
    {
        get => _mixer;
        set
        {
            if (_mixer == value)
                return;
            _mixer = value;
            UpdateMixerVolume();
            _sources.ForEach(source => source.ChangeMixer());
        }
    }

    /// <summary>The master volume, 0 to 1.</summary>
    public float Volume
    {
        get => _volume;
        set
        {
            _volume = value;
            UpdateMixerVolume();
        }
    }

    /// <summary>The clips that are playing, including those at volume 0.</summary>
    public IEnumerable<AudioClip> Playing => _sources.Where(source => source.IsPlaying).Select(source => source.Clip!);

    /// <summary>How many times a clip has been started, for checks that an action was audible.</summary>
    public int StartCount { get; internal set; }

    internal bool IsMuted
    {
        get => _isMuted;
        set
        {
            _isMuted = value;
            UpdateMixerVolume();
        }
    }

    internal void Add(AudioSource source) => _sources.Add(source);
    internal void Remove(AudioSource source) => _sources.Remove(source);

    private void UpdateMixerVolume()
    {
        if (_mixer is not null)
            _mixer.Volume = _isMuted ? 0 : Math.Clamp(_volume, 0, 1);
    }
}
