namespace Orvane.Tests;

/// <summary>Most of these tests run without a mixer: playback must still take the clip's duration.</summary>
public sealed class AudioSourceTests
{
    // Lasts 3 seconds.
    private const string Intro = "boss_intro";

    private readonly TestGame _test = TestGame.Empty();
    private readonly AudioSource _source = new GameObject("radio").Add<AudioSource>();

    [Fact]
    public void A_clip_plays_for_its_length_regardless_of_the_time_scale()
    {
        using var test = _test;
        _source.Clip = test.Game.Library.Load<AudioClip>(Intro);
        test.Game.Time.Scale = 0;
        _source.Play();
        test.Run(2.9);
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
    public void Resuming_continues_from_the_paused_position()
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
        test.Run(0.9);
        Assert.True(_source.IsPlaying);
        test.Run(0.2);
        Assert.False(_source.IsPlaying);
    }

    [Fact]
    public void Turning_looping_off_finishes_the_current_repetition()
    {
        using var test = _test;
        _source.Clip = test.Game.Library.Load<AudioClip>(Intro);
        _source.IsLooped = true;
        _source.Play();
        test.Run(3 * 3 + 1);
        _source.IsLooped = false;
        test.Run(1.9);
        Assert.True(_source.IsPlaying);
        test.Run(0.2);
        Assert.False(_source.IsPlaying);
        _source.IsLooped = true;
        Assert.False(_source.IsPlaying);
    }

    [Fact]
    public void An_unloaded_clip_keeps_playing_but_cannot_be_restarted()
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
    public void Starts_within_one_frame_sound_like_a_single_start()
    {
        using var test = _test;
        _source.Clip = test.Game.Library.Load<AudioClip>(Intro);
        Assert.Equal(Hear(starts: 1), Hear(starts: 5));

        float[] Hear(int starts)
        {
            var mixer = test.Game.Sound.Mixer = new Mixer();
            for (var i = 0; i < starts; i++)
                _source.Play();
            var heard = new float[4096];
            mixer.Mix(heard);
            Assert.Contains(heard, sample => sample != 0);
            return heard;
        }
    }

    [Fact]
    public void An_invalid_audio_file_is_reported_by_name()
    {
        using var test = _test;
        using var content = TestContent.Of(("sounds/noise.ogg", "OggS and nothing more"));
        test.Game.Library.Add(content);
        var fault = Assert.Throws<ContentException>(() => test.Game.Library.Find<AudioClip>("noise"));
        Assert.Equal("sounds/noise.ogg", fault.File);
    }
}
