namespace Orvane;

/// <summary>
/// Plays each clip on its own cached audio source, so a clip never overlaps itself and a frequent sound allocates nothing.
/// </summary>
public abstract class SoundManager<T> : Component
    where T : SoundManager<T>, new()
{
    private static readonly LiveInstance<T> _instance = new();

    private readonly Dictionary<AudioClip, AudioSource> _audios = [];

    public static T Instance => _instance.Value ?? new GameObject(typeof(T).Name).Add<T>();

    /// <summary>Idle sources are destroyed when the cache grows beyond this size.</summary>
    protected abstract int MaxAudioCount { get; }

    /// <summary>The player's volume setting for this kind of sound.</summary>
    protected abstract float Volume { get; }

    /// <param name="forced">Whether to restart a clip that is still playing; otherwise the call has no effect.</param>
    /// <param name="delay">Delay in seconds.</param>
    public static AudioSource Play(AudioClip clip, bool forced, bool loop, float delay)
    {
        var manager = Instance;
        var source = Attach(clip);
        if (delay > 0)
            manager.Call(() => manager.Begin(source, forced, loop), delay);
        else
            manager.Begin(source, forced, loop);
        return source;
    }

    /// <summary>Returns the clip's audio source, creating it if needed.</summary>
    public static AudioSource Attach(AudioClip clip)
    {
        var manager = Instance;
        if (manager._audios.Count > manager.MaxAudioCount)
            Clear();
        if (manager._audios.TryGetValue(clip, out var known) && known.IsAlive())
            return known;
        var source = manager.Object.Add<AudioSource>();
        source.Clip = clip;
        manager._audios[clip] = source;
        return source;
    }

    public static void Stop(AudioClip clip)
    {
        if (_instance.Value is { } manager && manager._audios.TryGetValue(clip, out var source))
            source.Stop();
    }

    /// <summary>Destroys the idle sources. Sounds that are playing continue.</summary>
    public static void Stop() => Clear();

    /// <inheritdoc cref="Stop()"/>
    public static void Clear()
    {
        if (_instance.Value is not { } manager)
            return;
        foreach (var (clip, source) in manager._audios.Where(audio => !audio.Value.IsPlaying).ToArray())
        {
            source.Destroy();
            manager._audios.Remove(clip);
        }
    }

    public static void Pause()
    {
        foreach (var source in _instance.Value?._audios.Values ?? Enumerable.Empty<AudioSource>())
            source.Pause();
    }

    public static void Resume()
    {
        foreach (var source in _instance.Value?._audios.Values ?? Enumerable.Empty<AudioSource>())
            source.Resume();
    }

    protected override void OnCreated() => _instance.Value = (T)this;

    private void Begin(AudioSource source, bool forced, bool loop)
    {
        if (!source.IsAlive())
            return;
        if (source.IsPlaying)
        {
            if (!forced)
                return;
        }
        else
        {
            source.Volume = Volume;
        }
        source.IsLooped = loop;
        source.Play();
    }
}
