namespace Orvane;

/// <summary>Gives an object a sound effect: when it appears, when it is pressed, or when somebody asks for it.</summary>
public sealed class SoundFXAttacher : Component
{
    private readonly string _fxName = "";

    /// <summary>Seconds until it sounds.</summary>
    private readonly float _interval;

    /// <summary>Sounds when the object's button is tapped or held.</summary>
    private readonly bool _isButton;
    private readonly bool _isPlayEnable = true;

    private AudioSource? _audio;
    private Routine? _coroutine;

    /// <summary>The effect has ended.</summary>
    public Signal OnFinished { get; } = new();

    public bool IsPlaying => _audio is { IsDestroyed: false, IsPlaying: true };

    public void Play()
    {
        _audio = SoundFXHelper.Play(_fxName, forced: true, loop: false, _interval);
        if (OnFinished.Count == 0)
            return;
        _coroutine?.Stop();
        _coroutine = Start(WatchEnd());
    }

    protected override void OnCreated()
    {
        if (!_isButton)
            return;
        Object.Get<Button>()?.Press.Add(Play);
        Object.Get<LongPress>()?.onLongPress.Add(Play);
    }

    protected override void OnEnabled()
    {
        if (_isPlayEnable)
            Play();
    }

    private IEnumerator<Wait> WatchEnd()
    {
        while (IsPlaying)
            yield return Wait.Frame;
        OnFinished.Invoke();
    }
}
