/*
 * Checks the sparkles shown at touches: how many objects are kept, and that they fade without game
 * time. The constructor opens the application before each test, because TapEffect.Instance is read
 * from there on.
 */
namespace Orvane.Tests;

public sealed class TapEffectTests : IDisposable
{
    private readonly TestGame _test = TestGame.Empty();

    public TapEffectTests()
    {
        _test.Open("Application");
        TapEffect.Instance!.CameraOn();
        TapEffect.Instance.IsEnabled = true;
    }

    public void Dispose() => _test.Dispose();

    [Fact]
    public void At_most_five_sparkles_are_created_and_the_oldest_is_reused()
    {
        var effect = TapEffect.Instance!;
        // Child 0 is the hidden object that stays; sparkles follow from index 1.
        var hidden = Assert.Single(effect.Object.Children);
        Assert.False(hidden.IsActive);

        Touch(100);
        var first = effect.Object.Children[1];
        var place = first.Position;
        // With the touch above this makes six. Five sparkles and the hidden object give 6
        // children, and the sixth touch moves the first sparkle from x 100 to 200.
        for (var i = 0; i < 5; i++)
            Touch(200);
        Assert.Equal(6, effect.Object.Children.Count);
        Assert.NotEqual(place, first.Position);

        effect.IsEnabled = false;
        Assert.Equal([hidden], effect.Object.Children);
        Touch(100);
        Assert.Equal([hidden], effect.Object.Children);
    }

    [Fact]
    public void Sparkles_fade_while_the_battle_is_paused()
    {
        // A scale of 0 stops scaled time, so the particles can only run out on unscaled time.
        _test.Game.Time.Scale = 0;
        for (var i = 0; i < 6; i++)
            Touch(100);
        _test.Run(1);
        Assert.All(TapEffect.Instance!.Object.AllInChildren<ParticleSystem>(), particles => Assert.Equal(0, particles.Count));
    }

    private void Touch(float x)
    {
        _test.Game.Input.Down(0, new(x, 300));
        _test.Step();
        _test.Game.Input.Up(0, new(x, 300));
        _test.Step();
    }
}
