namespace Orvane.Tests;

/// <summary>Listens to what a loudspeaker would get.</summary>
public sealed class MixerTests : IDisposable
{
    private readonly TestGame _test = TestGame.Empty();
    private readonly Mixer _mixer = new();

    public MixerTests() => _test.Game.Sound.Mixer = _mixer;

    [Fact]
    public void A_loop_goes_on_without_a_click()
    {
        var source = Play("effects/Progress", isLooped: true);
        Listen(0.1);
        var round = Listen(source.Clip!.Length);
        Assert.InRange(Peak(round), 0.1f, 0.3f);
        for (var i = 0; i < 8; i++)
            Assert.Equal(Bend(round), Bend(Listen(source.Clip.Length)), 0.002f);
    }

    [Fact]
    public void A_crowd_is_turned_down_before_it_is_cut_off()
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
    public void What_is_stopped_or_paused_falls_silent_softly()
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
    public void A_game_out_of_sight_is_not_heard()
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

    /// <summary>How sharply the wave turns at its worst: a click is a corner.</summary>
    private static float Bend(float[] samples)
    {
        var worst = 0f;
        for (var i = 4; i < samples.Length; i++)
            worst = MathF.Max(worst, MathF.Abs(samples[i] - 2 * samples[i - 2] + samples[i - 4]));
        return worst;
    }
}
