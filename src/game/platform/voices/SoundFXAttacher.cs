namespace Orvane;

/// <summary>Plays a sound effect when its object is enabled or pressed, or when <see cref="Play"/> is called.</summary>
public sealed class SoundFXAttacher : Component
{
    private readonly string _fxName = "";

    /// <summary>Delay in seconds.</summary>
    private readonly float _interval;

    /// <summary>Play when the object's button is tapped or long-pressed.</summary>
    private readonly bool _isButton;

    /// <summary>Play when the object's toggle is switched on.</summary>
    private readonly bool _isToggle;

    /// <summary>Also play when the toggle is switched off. A toggle outside any group always does.</summary>
    private readonly bool _isNotToggleGroup;

    /// <summary>Play each time the object is enabled.</summary>
    private readonly bool _isPlayEnable = true;

    private AudioSource? _audio;
    private Routine? _coroutine;

    /// <summary>Raised when the effect has finished playing.</summary>
    public Signal OnFinished { get; } = new();

    public bool IsPlaying => _audio is { IsDestroyed: false, IsPlaying: true };

    public void Play()
    {
        _audio = SoundFXHelper.Play(_fxName, forced: true, loop: false, _interval);
        StartCheckingFinished();
    }

    /// <summary>Raises <see cref="OnFinished"/> when the effect has ended, if the event has listeners.</summary>
    public void StartCheckingFinished()
    {
        if (OnFinished.Count == 0)
            return;
        _coroutine?.Stop();
        _coroutine = Start(WatchEnd());
    }

    public void OnValueChangedToggle(bool isOn)
    {
        if (isOn || _isNotToggleGroup || Object.Get<Toggle>()?.Group is null)
            Play();
    }

    protected override void OnCreated()
    {
        if (_isButton)
        {
            (Object.Get<RepeatPress>()?.onPress ?? Object.Get<Button>()?.Press)?.Add(Play);
            Object.Get<LongPress>()?.onLongPress.Add(Play);
        }
        if (_isToggle)
            Object.Get<Toggle>()?.Changed.Add(OnValueChangedToggle);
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
