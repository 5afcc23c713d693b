namespace Orvane.Tests;

/// <summary>Nobody listens here: sounds take their time all the same.</summary>
public sealed class AudioSourceTests
{
    // Lasts 2.6 seconds.
    private const string Intro = "boss_intro";

    private readonly TestGame _test = TestGame.Empty();
    private readonly AudioSource _source = new GameObject("radio").Add<AudioSource>();

    [Fact]
    public void A_clip_ends_by_its_length_whatever_the_time_scale()
    {
        using var test = _test;
        _source.Clip = test.Game.Library.Load<AudioClip>(Intro);
        test.Game.Time.Scale = 0;
        _source.Play();
        test.Run(2.5);
        Assert.Equal([Intro], test.Game.Sound.Playing.Select(clip => clip.Name));
        test.Run(0.2);
        Assert.False(_source.IsPlaying);

        _source.Play();
        test.Run(2);
        _source.Play();
        test.Run(2);
        Assert.True(_source.IsPlaying);
        _source.Object.ActiveSelf = false;
        Assert.Empty(test.Game.Sound.Playing);
    }

    [Fact]
    public void A_pause_takes_nothing_from_a_clip()
    {
        using var test = _test;
        _source.Clip = test.Game.Library.Load<AudioClip>(Intro);
        _source.Resume();
        Assert.False(_source.IsPlaying);

        _source.Play();
        test.Run(2);
        _source.Pause();
        test.Run(5);
        Assert.False(_source.IsPlaying);
        _source.Resume();
        test.Run(0.5);
        Assert.True(_source.IsPlaying);
        test.Run(0.2);
        Assert.False(_source.IsPlaying);
    }

    [Fact]
    public void A_loop_that_is_switched_off_plays_its_round_to_the_end()
    {
        using var test = _test;
        _source.Clip = test.Game.Library.Load<AudioClip>(Intro);
        _source.IsLooped = true;
        _source.Play();
        test.Run(2.6 * 3 + 1);
        _source.IsLooped = false;
        test.Run(1.5);
        Assert.True(_source.IsPlaying);
        test.Run(0.2);
        Assert.False(_source.IsPlaying);
        _source.IsLooped = true;
        Assert.False(_source.IsPlaying);
    }

    [Fact]
    public void A_clip_that_is_unloaded_sounds_on_but_does_not_start_again()
    {
        using var test = _test;
        _source.Clip = test.Game.Library.Load<AudioClip>(Intro);
        _source.Play();
        test.Run(1);
        test.Game.Library.Dispose();
        Assert.True(_source.IsPlaying);
        _source.Play();
        Assert.False(_source.IsPlaying);
    }

    [Fact]
    public void A_file_that_is_no_sound_is_named()
    {
        using var test = _test;
        using var content = Content.Of(("sounds/noise.ogg", "OggS and nothing more"));
        test.Game.Library.Add(content);
        var fault = Assert.Throws<ContentFault>(() => test.Game.Library.Find<AudioClip>("noise"));
        Assert.Equal("sounds/noise.ogg", fault.File);
    }
}
