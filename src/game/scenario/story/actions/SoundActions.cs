namespace Orvane.StoryActions;

public sealed class PlayBGM : InstantAction
{
    private readonly AudioClipContainer _audio = new();
    private readonly bool _withFadeOut;

    /// <summary>Despite its name, a rate: the volume that the old music loses per second.</summary>
    private readonly float _fadeOutTime = 1;

    protected override void Execute()
    {
        var clip = _audio.Asset;
        if (_withFadeOut)
            MusicManager.FadeOut(_fadeOutTime, () => MusicManager.Play(clip, loop: true));
        else
            MusicManager.Play(clip, loop: true);
    }
}

public sealed class StopBGM : InstantAction
{
    protected override void Execute() => MusicManager.Stop();
}

public sealed class PlayCV : InstantAction
{
    private readonly AudioClipContainer _audio = new();

    protected override void Execute() => SoundCVHelper.PlayClip(_audio.Asset, forced: true, loop: false, delay: 0);
}

public sealed class PlaySE : InstantAction
{
    private readonly AudioClipContainer _audio = new();

    internal static void Play(AudioClipContainer audio)
    {
        if (audio.Asset is { } clip)
            SoundFXManager.Play(clip, forced: true, loop: false, delay: 0);
    }

    protected override void Execute() => Play(_audio);
}
