namespace Orvane.Tests;

public sealed class TouchTests
{
    [Fact]
    public void A_popup_covers_the_buttons_below_it()
    {
        using var test = TestGame.Empty();
        test.Open("MessageDialog");
        test.Open("MessageDialog").Name = "Upper";
        test.Step();

        var refusal = Assert.Throws<HandException>(() => test.Tap("MessageDialog/View/Canvas/_body/OkCloseBtn"));
        Assert.Contains("covers it", refusal.Message, StringComparison.Ordinal);
        test.Tap("OkCloseBtn");
        Assert.Null(test.Game.Scene.Find("Upper"));
        test.Tap("OkCloseBtn");
        Assert.False(test.Shows("OK"));
    }

    [Fact]
    public void Nothing_reaches_the_widgets_while_they_are_switched_off()
    {
        using var test = TestGame.Empty();
        test.Open("MessageDialog");
        test.Step();
        test.Game.Input.Down(0, new(320, 450));
        test.Step();
        test.Game.Events.IsOn = false;
        test.Game.Input.Up(0, new(320, 450));
        test.Step();
        Assert.True(test.Shows("OK"));
        Assert.True(test.Game.Input.WentUp);
    }
}
