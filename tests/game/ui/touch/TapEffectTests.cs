namespace Orvane.Tests;

public sealed class TapEffectTests
{
    [Fact]
    public void At_most_five_sparkles_are_created_and_the_oldest_is_reused()
    {
        using var test = TestGame.Empty();
        test.Open("Application");
        var effect = TapEffect.Instance!;
        effect.CameraOn();
        effect.IsEnabled = true;
        var hidden = Assert.Single(effect.Object.Children);
        Assert.False(hidden.IsActive);

        Touch(100);
        var first = effect.Object.Children[1];
        var place = first.Position;
        for (var i = 0; i < 5; i++)
            Touch(200);
        Assert.Equal(6, effect.Object.Children.Count);
        Assert.NotEqual(place, first.Position);

        effect.IsEnabled = false;
        Assert.Equal([hidden], effect.Object.Children);
        Touch(100);
        Assert.Equal([hidden], effect.Object.Children);

        void Touch(float x)
        {
            test.Game.Input.Down(0, new(x, 300));
            test.Step();
            test.Game.Input.Up(0, new(x, 300));
            test.Step();
        }
    }
}
