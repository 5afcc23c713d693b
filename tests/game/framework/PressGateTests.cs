namespace Orvane.Tests;

/// <summary>Every test screen has its button in the middle.</summary>
public sealed class PressGateTests
{
    [Theory]
    [InlineData(false, new[] { 0.2 }, 0)]
    [InlineData(false, new[] { 0.5 }, 1)]
    [InlineData(false, new[] { 0.2, 0.5, 0.8 }, 0)]
    [InlineData(false, new[] { 0.2, 0.7, 0.8 }, 2)]
    [InlineData(true, new[] { 0.5 }, 1)]
    [InlineData(true, new[] { 0.2, 0.8, 1.4 }, 0)]
    [InlineData(true, new[] { 0.2, 1.3 }, 1)]
    public void A_popup_takes_presses_once_it_has_been_seen_and_the_clicking_has_paused(bool isUnasked, double[] clicks, int presses)
    {
        using var test = TestScreens.Start();
        PopupController.Create<UpperController>(new ControllerParameter { isUnasked = isUnasked });
        Click(test, clicks);
        Assert.Equal(presses, TestScreens.Events.Count(text => text == "Upper pressed"));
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
        test.Act(test.Hand.PressKey("Escape"));
        Assert.DoesNotContain("Lower pressed", TestScreens.Events);
        Assert.DoesNotContain("Lower disappears", TestScreens.Events);
    }

    private static void Click(TestGame test, params double[] times)
    {
        var start = test.Game.Time.Real;
        foreach (var time in times)
        {
            test.Run(start + time - test.Game.Time.Real);
            test.Act(test.Hand.Click(new(320, 568), times: 1, interval: 0));
        }
    }
}
