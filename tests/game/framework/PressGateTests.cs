/*
 * Tests when a newly shown popup starts to accept presses. Clicks land on the middle of the screen
 * at given real times, and the number of "pressed" events tells which ones got through. The gate
 * weighs how long the popup has been visible, how recently and how near the last click was, and
 * whether the popup came unasked. Click plays a list of times, and IgnoreDoubleClick applies the
 * same protection to a single button.
 */
using System.Numerics;

namespace Orvane.Tests;

/// <summary>Every test screen has its button in the middle.</summary>
public sealed class PressGateTests
{
    private static readonly Vector2 Middle = new(320, 568);

    /// <summary>
    /// A requested popup ignores a click at 0.2 seconds and accepts one at 0.5. An unasked one also
    /// wants a pause: gaps of 0.6 give no press, a gap of 1.1 does. The last row has no gap above
    /// 0.8 and still gets one press, so steady clicking cannot lock the popup forever.
    /// </summary>
    [Theory]
    [InlineData(false, new[] { 0.2 }, 0)]
    [InlineData(false, new[] { 0.5 }, 1)]
    [InlineData(false, new[] { 0.2, 0.5, 0.6 }, 2)]
    [InlineData(true, new[] { 0.5 }, 1)]
    [InlineData(true, new[] { 0.2, 0.8, 1.4 }, 0)]
    [InlineData(true, new[] { 0.2, 1.3 }, 1)]
    [InlineData(true, new[] { 0.2, 1, 1.8, 2.5 }, 1)]
    public void A_popup_takes_presses_once_it_has_been_seen_and_the_clicking_has_paused(bool isUnasked, double[] clicks, int presses)
    {
        using var test = TestScreens.Start();
        PopupController.Create<UpperController>(new ControllerParameter { isUnasked = isUnasked });
        Click(test, clicks);
        Assert.Equal(presses, TestScreens.Events.Count(text => text == "Upper pressed"));
    }

    /// <summary>The first click is on the screen below, as when it opens the popup.</summary>
    [Theory]
    [InlineData(0, new[] { 0.35 }, 0)]
    [InlineData(0, new[] { 0.3, 0.6, 0.9 }, 0)]
    [InlineData(0, new[] { 0.3, 0.6, 0.9, 1.2 }, 1)]
    [InlineData(0, new[] { 0.45 }, 1)]
    [InlineData(200, new[] { 0.35 }, 1)]
    [InlineData(200, new[] { 0.1, 0.35 }, 1)]
    public void A_double_click_does_not_reach_the_popup_but_a_quick_click_elsewhere_does(float distance, double[] clicks, int presses)
    {
        using var test = TestScreens.Start();
        test.Run(1);
        test.Act(test.Hand.Click(new(320, 568 + distance), times: 1, interval: 0));
        PopupController.Create<UpperController>();
        Click(test, clicks);
        Assert.Equal(presses, TestScreens.Events.Count(text => text == "Upper pressed"));
    }

    /// <summary>
    /// Gaps of 0.2 and 0.25 are ignored and one of 0.45 counts. With steady gaps of 0.3, one later
    /// click still gets through.
    /// </summary>
    [Theory]
    [InlineData(new[] { 0.5, 0.7, 0.95 }, 1)]
    [InlineData(new[] { 0.5, 0.95 }, 2)]
    [InlineData(new[] { 0.5, 0.8, 1.1, 1.4 }, 2)]
    public void A_widget_that_ignores_double_clicks_ignores_slow_triple_clicks_but_not_all_clicking(double[] clicks, int presses)
    {
        using var test = TestScreens.Start();
        PopupController.Create<UpperController>();
        // Runs as a press handler, so the button's own press starts the period in which further
        // presses are ignored.
        test.Game.Scene.Find<UpperController>()!.Object.InChildren<Button>()!.Press.Add(
            PrefabControllerActivator.SharedInstance.PressGate.IgnoreDoubleClick);
        Click(test, clicks);
        Assert.Equal(presses, TestScreens.Events.Count(text => text == "Upper pressed"));
    }

    [Fact]
    public void A_double_click_is_over_as_early_after_a_long_press()
    {
        using var test = TestScreens.Start();
        PopupController.Create<UpperController>();
        test.Game.Scene.Find<UpperController>()!.Object.InChildren<Button>()!.Press.Add(
            PrefabControllerActivator.SharedInstance.PressGate.IgnoreDoubleClick);
        test.Act(test.Hand.Hold(Middle, seconds: 0.2));
        Assert.True(test.Game.Events.IgnoresPress(Middle));
        // The double click is over 0.4 seconds after the press began. Counted from the release it
        // would be only 0.2, which is too short in the click cases above, so the time runs from
        // the start of the press.
        test.Run(0.2);
        Assert.False(test.Game.Events.IgnoresPress(Middle));
    }

    [Fact]
    public void A_popup_takes_no_press_right_after_another_has_closed_above_it()
    {
        using var test = TestScreens.Start();
        PopupController.Create<LowerController>();
        PopupController.Create<UpperController>();
        test.Run(1);
        test.Game.Scene.Find<UpperController>()!.Close(notifyParent: false);
        Click(test, 0.2);
        // The back key must be held off just like the click, or a double press would close both
        // popups.
        test.Act(test.Hand.PressKey("Escape"));
        Assert.DoesNotContain("Lower pressed", TestScreens.Events);
        Assert.DoesNotContain("Lower disappears", TestScreens.Events);
    }

    [Fact]
    public void An_unasked_popup_that_has_been_seen_needs_no_pause_after_another_has_closed_above_it()
    {
        using var test = TestScreens.Start();
        PopupController.Create<LowerController>(new ControllerParameter { isUnasked = true });
        // Two seconds count as having seen the lower popup, even though another one covers it
        // later.
        test.Run(2);
        PopupController.Create<UpperController>();
        Click(test, 1);
        test.Game.Scene.Find<UpperController>()!.Close(notifyParent: false);
        // Half a second is enough here, though a new unasked popup would still refuse a click
        // after a pause of 0.6.
        Click(test, 0.5);
        Assert.Contains("Lower pressed", TestScreens.Events);
    }

    private static void Click(TestGame test, params double[] times)
    {
        // Times count from this call, not from the previous click, so they must be in ascending
        // order.
        var start = test.Game.Time.Real;
        foreach (var time in times)
        {
            test.Run(start + time - test.Game.Time.Real);
            test.Act(test.Hand.Click(Middle, times: 1, interval: 0));
        }
    }
}
