/*
 * Plays clips in a test game and judges the raw samples that come out. Play starts a clip on a new
 * game object, and Mix then pulls the next stretch of output from _mixer, so each Mix call moves
 * the sound forward and the order of calls is part of a test. Peak measures loudness and
 * MaxCurvature roughness, and several limits come from an undisturbed stretch of the same sound.
 */
namespace Orvane.Tests;

/// <summary>Checks the samples that the audio device would receive.</summary>
public sealed class MixerTests : IDisposable
{
    private readonly TestGame _test = TestGame.Empty();
    /// <summary>
    /// Mix reads this field while the game holds its own reference, so both must be set to the same
    /// instance when the output changes.
    /// </summary>
    private Mixer _mixer = new();

    public MixerTests() => _test.Game.Sound.Mixer = _mixer;

    [Fact]
    public void A_loop_repeats_without_a_click()
    {
        var source = Play("effects/Progress", isLooped: true);
        Mix(0.1);
        // A window of one clip length holds the seam once, here although it begins 0.1 seconds
        // into the clip.
        var round = Mix(source.Clip!.Length);
        Assert.InRange(Peak(round), 0.1f, 0.3f);
        for (var i = 0; i < 8; i++)
            Assert.Equal(MaxCurvature(round), MaxCurvature(Mix(source.Clip.Length)), 0.002f);
    }

    [Fact]
    public void A_loop_whose_first_sample_is_not_zero_begins_without_a_click()
    {
        Play("gacha", isLooped: true);
        var start = Mix(0.02);
        // The lower bound fails on silence, which would otherwise pass as free of clicks.
        Assert.InRange(MaxCurvature(start), 1e-6f, 2 * MaxCurvature(Mix(2)));
    }

    [Fact]
    public void Music_goes_on_when_the_audio_output_changes()
    {
        var source = Play("main");
        Mix(5);
        var expected = Mix(1);
        // The clip starts over and runs for 2 with the old mixer and 3 with none, 5 in all, so the
        // new mixer should produce the second held in expected.
        source.Play();
        _test.Run(2);
        _test.Game.Sound.Mixer = null;
        _test.Run(3);
        _test.Game.Sound.Mixer = _mixer = new Mixer();
        var heard = Mix(1);
        Assert.InRange(heard.Zip(expected, (a, b) => MathF.Abs(a - b)).Average(), 0, 0.1f * expected.Average(MathF.Abs));
    }

    [Fact]
    public void Many_simultaneous_sounds_are_limited_instead_of_clipped()
    {
        var alone = Play("effects/Gacha6");
        var one = Mix(1);
        alone.Stop();
        // Uses up the fade-out of the first sound so that it does not add to the ten.
        Mix(0.1);
        for (var i = 0; i < 10; i++)
            Play("effects/Gacha6");
        var ten = Mix(1);
        Assert.InRange(Peak(ten), 0.9f, 0.98f);
        Assert.InRange(MaxCurvature(ten), 0, 3 * MaxCurvature(one));
    }

    [Fact]
    public void Stopping_and_pausing_fade_out_without_a_click()
    {
        var source = Play("main");
        Mix(5);
        var usual = MaxCurvature(Mix(1));
        source.Pause();
        Assert.InRange(MaxCurvature(Mix(0.1)), 0, 1.5f * usual);
        Assert.Equal(0, Peak(Mix(0.5)));
        source.Resume();
        Assert.InRange(MaxCurvature(Mix(0.5)), 0, 1.5f * usual);
        source.Stop();
        Assert.InRange(MaxCurvature(Mix(0.1)), 0, 1.5f * usual);
        Assert.Equal(0, Peak(Mix(0.5)));
    }

    [Fact]
    public void A_paused_or_muted_game_is_silent()
    {
        Play("main");
        Mix(2);
        _test.Game.IsPaused = true;
        _test.Step();
        Mix(0.1);
        Assert.Equal(0, Peak(Mix(1)));
        _test.Game.IsPaused = false;
        _test.Step();
        Assert.NotEqual(0, Peak(Mix(1)));
        _test.Game.Sound.Volume = 0;
        Mix(0.1);
        Assert.Equal(0, Peak(Mix(1)));
    }

    public void Dispose() => _test.Dispose();

    private AudioSource Play(string clip, bool isLooped = false)
    {
        var source = new GameObject(clip).Add<AudioSource>();
        source.Clip = _test.Game.Library.Load<AudioClip>(clip);
        source.IsLooped = isLooped;
        source.Play();
        return source;
    }

    private float[] Mix(double seconds)
    {
        var samples = new float[(int)(seconds * AudioClip.Rate) * 2];
        _mixer.Mix(samples);
        return samples;
    }

    private static float Peak(float[] samples) => samples.Max(MathF.Abs);

    /// <summary>The largest second difference of the signal. A click shows up as a spike in it.</summary>
    private static float MaxCurvature(float[] samples)
    {
        var worst = 0f;
        // Two channels alternate, so neighbours in one channel are 2 apart and the first full
        // triple ends at index 4. An even rise of 0.1, 0.2, 0.3 gives 0.3 - 0.4 + 0.1 = 0, while a
        // jump of 0, 0, 1 gives 1.
        for (var i = 4; i < samples.Length; i++)
            worst = MathF.Max(worst, MathF.Abs(samples[i] - 2 * samples[i - 2] + samples[i - 4]));
        return worst;
    }
}
