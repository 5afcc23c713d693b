/*
 * Checks how long pooled effects live and whether particles can run on real time. Effect templates
 * are defined as small XML files inside the test game, and the constructor adds the pool that
 * Instantiate takes them from. Field initializers run before the constructor, so the game exists
 * by the time the pool is created.
 */
namespace Orvane.Tests;

public sealed class EffectLifeTests : IDisposable
{
    private readonly TestGame _test = TestGame.With(TestContent.Of(
        ("templates/Plain.xml", Template("""<Component type="DurationLife"/>""")),
        ("templates/Sparks.xml", Template("""<Component type="ParticleLife" _duration="0.5"/><ParticleSystem duration="2"/>""")),
        ("templates/Mistaken.xml", Template("""<Component type="AnimatorLife"/><ParticleSystem duration="0.5"/>"""))));

    public EffectLifeTests() => new GameObject("pool").Add<GameObjectPool>();

    public void Dispose() => _test.Dispose();

    /// <summary>
    /// Plain falls back to 1 second. Sparks adds its own 0.5 to the particle duration of 2, and
    /// Mistaken, which has no animator, takes the particle duration of 0.5.
    /// </summary>
    [Theory]
    [InlineData("Plain", 1)]
    [InlineData("Sparks", 2.5)]
    [InlineData("Mistaken", 0.5)]
    public void An_effect_returns_to_the_pool_after_each_use(string name, double seconds)
    {
        GameObject? first = null;
        for (var i = 0; i < 3; i++)
        {
            var effect = GameObjectPool.Instantiate(name + ".prefab")!;
            // Getting the same object on each pass proves reuse, and also that its timer starts
            // afresh.
            Assert.Same(first ??= effect, effect);
            _test.Run(seconds - 0.1);
            Assert.True(effect.IsActive);
            _test.Run(0.2);
            Assert.False(effect.IsActive);
        }
    }

    [Fact]
    public void Real_time_particles_advance_at_time_scale_zero()
    {
        var still = MakeParticles();
        var flying = MakeParticles();
        flying.Object.Add<RealTimeParticleAnimator>();
        // The bursts must be emitted before time stops, or there would be no particles to compare.
        _test.Step(3);
        _test.Game.Time.Scale = 0;
        _test.Run(2);
        Assert.Equal(5, still.Count);
        Assert.Equal(0, flying.Count);
    }

    private static string Template(string parts) => $"<Template><Object>{parts}</Object></Template>";

    private static ParticleSystem MakeParticles()
    {
        // Kept inactive until its sprites and burst are set, so that it does not start with
        // defaults.
        var particles = new GameObject("particles") { ActiveSelf = false }.Add<ParticleSystem>();
        particles.Sprites = [null!];
        particles.Burst = 5;
        particles.Object.ActiveSelf = true;
        return particles;
    }
}
