namespace Orvane;

/// <summary>
/// Plays one music track at a time, with an optional intro and fade-out. Playing another track or stopping cancels a pending
/// intro transition.
/// </summary>
public sealed class MusicManager : Component
{
    public const string VolumeKey = "Audio.Volume";

    private const string path = "Sounds/Music";
    private const float IntroStep = 0.1f;

    private static readonly LiveInstance<MusicManager> _instance = new();

    private AudioSource _audioSource = null!;
    private Routine? _introLoopCoroutine;
    private Action? _onFadeOutFinished;
    private float _originalVolume;
    private float _timeRate = 0.6f;
    private bool _isFadeOut;

    public static MusicManager Instance => _instance.Value ?? new GameObject(nameof(MusicManager)).Add<MusicManager>();

    public static bool IsPlaying => _instance.Value?._audioSource.IsPlaying ?? false;

    /// <summary>Finds a downloadable track by its name without extension, such as "main".</summary>
    public static AudioClip? FindClip(string name) => FindClipWithExp(name + ".mp3");

    /// <inheritdoc cref="FindClip"/>
    /// <param name="name">The name with its extension, such as "main.mp3".</param>
    public static AudioClip? FindClipWithExp(string name) => Asset.Load<AudioClip>(name) ?? LogMissing(name);

    /// <summary>Finds a track that is built into the game.</summary>
    public static AudioClip? FindLocalClip(string name) => Game.Current.Library.Find<AudioClip>($"{path}/{name}") ?? LogMissing(name);

    public static void Play(string name, bool loop) => Play(FindClip(name), loop);
    public static void PlayWithExp(string name, bool loop) => Play(FindClipWithExp(name), loop);
    public static void PlayOnLocal(string name, bool loop) => Play(FindLocalClip(name), loop);

    /// <summary>Does not restart a track that is already playing. A null clip is ignored.</summary>
    public static void Play(AudioClip? clip, bool loop)
    {
        if (clip is null)
            return;
        Instance.ClearCoroutine();
        Instance.PlayClip(clip, loop);
    }

    /// <summary>Plays the intro, then the main track after <paramref name="introSeconds"/>.</summary>
    public static void Play(string intro, float introSeconds, string name, bool loop) =>
        Instance.PlayWithIntro(intro, introSeconds, name, loop);

    /// <summary>Waits until the current track ends, at most its length and a second. Does not wait for a looping track.</summary>
    public static IEnumerator<Wait> WaitForJingle()
    {
        if (_instance.Value?._audioSource is not { IsLooped: false, Clip: { } clip })
            yield break;
        var time = Game.Current.Time;
        var deadline = time.Now(Clock.Real) + clip.Length + 1;
        yield return Wait.While(() => IsPlaying && time.Now(Clock.Real) < deadline);
    }

    public static void Stop()
    {
        if (_instance.Value is not { } manager)
            return;
        manager.ClearCoroutine();
        manager._audioSource.Stop();
    }

    public static void Pause() => _instance.Value?._audioSource.Pause();
    public static void Resume() => _instance.Value?._audioSource.Resume();

    /// <summary>
    /// Lowers the master volume by <paramref name="speed"/> per second, then stops the music. Playing a track cancels the fade.
    /// </summary>
    public static void FadeOut(float speed, Action? onFinished)
    {
        if (_instance.Value is { } manager)
            manager.ProcessFadeOut(speed, onFinished);
        else
            onFinished?.Invoke();
    }

    /// <summary>Cancels the pending switch from the intro to the loop.</summary>
    public static void ClearIntroLoopCoroutine() => _instance.Value?.ClearCoroutine();

    public static void AddToRequest(string name) => AddToRequestWithExp(name + ".mp3");
    public static void AddToRequestWithExp(string name) => Asset.AddToRequest(name, Asset.DependencyMode.None);

    public void PlayWithIntro(string intro, float introSeconds, string name, bool loop)
    {
        var (first, then) = (FindClip(intro), FindClip(name));
        ClearCoroutine();
        _introLoopCoroutine = Start(PlayIntroThenLoop(first, introSeconds, then, loop));
    }

    public void ProcessFadeOut(float speed, Action? onFinished)
    {
        ClearCoroutine();
        _timeRate = speed;
        _onFadeOutFinished = onFinished;
        if (_originalVolume == 0)
            _originalVolume = Game.Sound.Volume;
        _isFadeOut = true;
    }

    /// <summary>Cancels the fade and restores the volume without invoking the callback.</summary>
    public void ResetFadeOut()
    {
        if (!_isFadeOut)
            return;
        Game.Sound.Volume = _originalVolume;
        _isFadeOut = false;
        _onFadeOutFinished = null;
    }

    public void ClearCoroutine()
    {
        _introLoopCoroutine?.Stop();
        _introLoopCoroutine = null;
    }

    protected override void OnCreated()
    {
        _instance.Value = this;
        _audioSource = Object.Add<AudioSource>();
        Game.Sound.Volume = Game.Preferences.GetFloat(VolumeKey, 1);
    }

    protected override void OnFrame()
    {
        if (!_isFadeOut)
            return;
        var volume = Game.Sound.Volume - (float)Time.RealDelta * _timeRate;
        if (volume >= 0)
        {
            Game.Sound.Volume = volume;
            return;
        }
        _audioSource.Stop();
        var finished = _onFadeOutFinished;
        ResetFadeOut();
        finished?.Invoke();
    }

    private static AudioClip? LogMissing(string name)
    {
        Game.Current.Log.Error($"not found audio clip \"{name}\"");
        return null;
    }

    private void PlayClip(AudioClip? clip, bool loop)
    {
        if (clip is null)
            return;
        ResetFadeOut();
        // Compared by name, because the clip may have been reloaded during a screen change.
        if (_audioSource.Clip?.Name != clip.Name || !_audioSource.IsPlaying)
        {
            _audioSource.Clip = clip;
            _audioSource.Volume = GameData.Exists ? GameData.Instance.UserGameOption.BgmVolume : 1;
            _audioSource.Play();
        }
        _audioSource.IsLooped = loop;
    }

    private IEnumerator<Wait> PlayIntroThenLoop(AudioClip? intro, float introSeconds, AudioClip? then, bool loop)
    {
        PlayClip(intro, loop: false);
        // The switch comes at the next step. The intros are composed for it: 2.7 and 6.4 seconds.
        var wait = 0f;
        while (wait <= introSeconds)
            wait += IntroStep;
        yield return Wait.Seconds(wait, Clock.Real);
        PlayClip(then, loop);
    }
}
