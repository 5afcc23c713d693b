namespace Orvane.Tests;

/// <summary>Checks the samples that the audio device would receive.</summary>
public sealed class MixerTests : IDisposable
{
    private readonly TestGame _test = TestGame.Empty();
    private readonly Mixer _mixer = new();

    public MixerTests() => _test.Game.Sound.Mixer = _mixer;

    [Fact]
    public void A_loop_repeats_without_a_click()
    {
        var source = Play("effects/Progress", isLooped: true);
        Listen(0.1);
        var round = Listen(source.Clip!.Length);
        Assert.InRange(Peak(round), 0.1f, 0.3f);
        for (var i = 0; i < 8; i++)
            Assert.Equal(Bend(round), Bend(Listen(source.Clip.Length)), 0.002f);
    }

    [Fact]
    public void Many_simultaneous_sounds_are_limited_instead_of_clipped()
    {
        var alone = Play("effects/Gacha6");
        var one = Listen(1);
        alone.Stop();
        Listen(0.1);
        for (var i = 0; i < 10; i++)
            Play("effects/Gacha6");
        var ten = Listen(1);
        Assert.InRange(Peak(ten), 0.9f, 0.98f);
        Assert.InRange(Bend(ten), 0, 3 * Bend(one));
    }

    [Fact]
    public void Stopping_and_pausing_fade_out_without_a_click()
    {
        var source = Play("main");
        Listen(5);
        var usual = Bend(Listen(1));
        source.Pause();
        Assert.InRange(Bend(Listen(0.1)), 0, 1.5f * usual);
        Assert.Equal(0, Peak(Listen(0.5)));
        source.Resume();
        Assert.InRange(Bend(Listen(0.5)), 0, 1.5f * usual);
        source.Stop();
        Assert.InRange(Bend(Listen(0.1)), 0, 1.5f * usual);
        Assert.Equal(0, Peak(Listen(0.5)));
    }

    [Fact]
    public void A_paused_or_muted_game_is_silent()
    {
        Play("main");
        Listen(2);
        _test.Game.IsPaused = true;
        _test.Step();
        Listen(0.1);
        Assert.Equal(0, Peak(Listen(1)));
        _test.Game.IsPaused = false;
        _test.Step();
        Assert.NotEqual(0, Peak(Listen(1)));
        _test.Game.Sound.Volume = 0;
        Listen(0.1);
        Assert.Equal(0, Peak(Listen(1)));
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

    private float[] Listen(double seconds)
    {
        var samples = new float[(int)(seconds * AudioClip.Rate) * 2];
        _mixer.Mix(samples);
        return samples;
    }

    private static float Peak(float[] samples) => samples.Max(MathF.Abs);

    /// <summary>The largest second difference of the signal. A click shows up as a spike in it.</summary>
    private static float Bend(float[] samples)
    {
        var worst = 0f;
        for (var i = 4; i < samples.Length; i++)
            worst = MathF.Max(worst, MathF.Abs(samples[i] - 2 * samples[i - 2] + samples[i - 4]));
        return worst;
    }
}
