using System.Numerics;

namespace Orvane.Tests;

public sealed class TouchTests
{
    [Fact]
    public void A_popup_covers_the_buttons_below_it()
    {
        using var test = TestGame.Empty();
        var presses = new List<string>();
        Popup("Lower", presses);
        var upper = Popup("Upper", presses);
        test.Step();

        var refusal = Assert.Throws<InputDriverException>(() => test.Tap("Lower/Button"));
        Assert.Contains("covers it", refusal.Message, StringComparison.Ordinal);
        test.Tap("Button");
        upper.Destroy();
        test.Tap("Button");
        Assert.Equal(["Upper", "Lower"], presses);
    }

    [Fact]
    public void Widgets_receive_no_events_while_the_event_system_is_disabled()
    {
        using var test = TestGame.Empty();
        var presses = new List<string>();
        Popup("Popup", presses);
        test.Step();
        test.Game.Input.Down(0, new(320, 568));
        test.Step();
        test.Game.Events.IsOn = false;
        test.Game.Input.Up(0, new(320, 568));
        test.Step();
        Assert.Empty(presses);
        Assert.True(test.Game.Input.WentUp);
    }

    [Fact]
    public void A_press_that_another_window_takes_over_does_not_click()
    {
        using var test = TestGame.Empty();
        var presses = new List<string>();
        Popup("Popup", presses);
        test.Step();
        test.Game.Input.Down(0, new(320, 568));
        test.Game.Input.LoseFocus();
        test.Step();
        Assert.Equal((0, false), (test.Game.Input.TouchCount, test.Game.Input.IsHeld));
        test.Game.Input.Up(0, new(320, 568));
        test.Step();
        Assert.Empty(presses);
        test.Tap("Button");
        Assert.Single(presses);
    }

    [Fact]
    public void A_press_that_is_released_outside_its_button_does_not_click()
    {
        using var test = TestGame.Empty();
        var presses = new List<string>();
        Popup("Popup", presses);
        test.Step();
        // A shorter move than a drag, across the button's right edge at x = 420.
        test.Game.Input.Down(0, new(418, 568));
        test.Step();
        test.Game.Input.Up(0, new(422, 568));
        test.Step();
        Assert.Empty(presses);
    }

    private static GameObject Popup(string name, List<string> presses)
    {
        var view = new GameObject(name + "View") { IsSeparateView = true };
        view.Add<Camera>();
        var canvas = new GameObject(name, view);
        canvas.Add<Canvas>();
        canvas.Add<Picture>().TakesTouches = true;

        var button = new GameObject("Button", canvas);
        button.Add<Picture>();
        button.Rectangle!.Size = new Vector2(200, 80);
        button.Add<Button>().Press.Add(() => presses.Add(name));
        return view;
    }

    [Fact]
    public void A_touch_must_begin_inside_the_screen_but_may_then_leave_it()
    {
        using var test = TestGame.Empty();
        test.Game.Input.Down(0, new(-20, 500));
        test.Game.Input.Move(0, new(100, 500));
        test.Step();
        Assert.Equal(0, test.Game.Input.TouchCount);
        Assert.False(test.Game.Input.WentDown);

        test.Game.Input.Down(0, new(20, 500));
        test.Game.Input.Move(0, new(-20, -90));
        test.Step();
        Assert.Equal(new(-20, -90), test.Game.Input.Position);
    }
}
