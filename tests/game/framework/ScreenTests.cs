namespace Orvane.Tests;

public sealed class ScreenTests
{
    [Fact]
    public void Life_cycle_callbacks_of_screens_and_popups_run_in_order()
    {
        using var test = TestScreens.Start();
        Frameworks.Controller.Create<SecondController>(
            completed: (_, controller) => TestScreens.Events.Add($"{controller!.Object.Name} is ready"));
        test.Step(2);
        PopupController.Create<LowerController>();
        test.Step(2);
        PopupController.Create<UpperController>();
        test.Step(2);
        test.Game.Scene.Find<UpperController>()!.Close(notifyParent: true);
        test.Step(2);
        Frameworks.Controller.Create<ThirdController>();
        test.Step(2);

        Assert.Equal(
            [
                "Second will appear", "Second requests assets", "Second has its assets", "Second view will appear",
                "First disappears", "First view disappears", "Second is ready", "Second appears", "Second view appears",

                "Lower will appear", "Lower requests assets", "Lower has its assets", "Lower view will appear",
                "Lower appears", "Lower view appears",
                "Upper will appear", "Upper requests assets", "Upper has its assets", "Upper view will appear",
                "Upper appears", "Upper view appears",
                "Lower refreshes", "Upper disappears", "Upper view disappears",

                "Third will appear", "Third requests assets", "Third has its assets", "Third view will appear",
                "Second disappears", "Second view disappears", "Lower disappears", "Lower view disappears",
                "Third appears", "Third view appears",
            ],
            TestScreens.Events);
        TestScreens.AssertTopScreenTakesInput();
    }

    [Theory]
    [InlineData(ControllerTransitionStatus.FailedCode)]
    [InlineData(ControllerTransitionStatus.CanceledCode)]
    public void A_screen_that_fails_to_open_leaves_the_stack_unchanged(int code)
    {
        using var test = TestScreens.Start();
        PopupController.Create<LowerController>();
        test.Step(2);
        TestScreens.Events.Clear();

        var isCanceled = code == ControllerTransitionStatus.CanceledCode;
        LoggingPopupController.Next.Value.Status = isCanceled ? ControllerTransitionStatus.Canceled : ControllerTransitionStatus.Failed;
        Frameworks.Controller.Create<SecondController>(failed: (status, _) => TestScreens.Events.Add($"failed with {status.StatusCode}"));
        PopupController.Create<UpperController>();
        test.Step(2);

        Assert.Equal(isCanceled
            ? ["Second will appear", "Second cancelled", "failed with -2", "Upper will appear", "Upper cancelled"]
            : ["Second will appear", "failed with -1", "Upper will appear"], TestScreens.Events);
        Assert.Equal(["Lower", "First"], PrefabControllerActivator.SharedInstance.ControllerStack.Select(open => open.Object.Name));
        TestScreens.AssertTopScreenTakesInput();
    }

    [Fact]
    public void Opening_a_screen_that_is_already_open_closes_the_popups_above_it()
    {
        using var test = TestScreens.Start();
        PopupController.Create<LowerController>();
        PopupController.Create<UpperController>();
        test.Step(2);
        TestScreens.Events.Clear();
        Frameworks.Controller.Create<FirstController>();
        test.Step(2);
        Assert.Equal(["Upper disappears", "Upper view disappears", "Lower disappears", "Lower view disappears"], TestScreens.Events);
        TestScreens.AssertTopScreenTakesInput();
    }

    [Fact]
    public void A_missing_template_reports_failure_and_restores_input()
    {
        using var test = TestScreens.Start();
        var outcomes = new List<int>();
        Frameworks.Controller.Create("NoSuchScreen", failed: (status, controller) => outcomes.Add(status.StatusCode));
        PopupController.Create("NoSuchPopup", failed: (status, controller) => outcomes.Add(status.StatusCode));
        test.Step(2);
        Assert.Equal([-1, -1], outcomes);
        TestScreens.AssertTopScreenTakesInput();
    }

    [Fact]
    public void Input_is_blocked_while_a_screen_opens()
    {
        using var test = TestScreens.Start();
        LoggingPopupController.Next.Value.Status = null;
        Frameworks.Controller.Create<SecondController>();
        test.Step();
        TestScreens.Events.Clear();
        Assert.Throws<InputDriverException>(() => test.Tap("FirstBtn"));
        test.Back();
        test.Step(30);
        Assert.Empty(TestScreens.Events);
        Assert.False(PrefabControllerActivator.SharedInstance.ActivateRequestIsAcceptable);

        PrefabControllerActivator.SharedInstance.Cancel();
        test.Step(2);
        TestScreens.AssertTopScreenTakesInput();
        test.Tap("FirstBtn");
        Assert.Contains("First pressed", TestScreens.Events);
    }

    [Fact]
    public void Input_stays_blocked_until_the_last_opening_ends()
    {
        using var test = TestScreens.Start();
        LoggingPopupController.Next.Value.Status = null;
        PopupController.Create<LowerController>();
        LoggingPopupController.Next.Value.Status = ControllerTransitionStatus.Completed;
        PopupController.Create<UpperController>();
        test.Step(2);
        Assert.False(test.Game.Events.IsOn);

        // Remove the slow popup before it has appeared.
        PrefabControllerActivator.SharedInstance.Remove(test.Game.Scene.Find<LowerController>());
        test.Step(2);
        TestScreens.AssertTopScreenTakesInput();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Every_dialog_shown_during_an_opening_takes_input(bool useBackKey)
    {
        using var test = TestScreens.Start();
        LoggingPopupController.Next.Value.Status = null;
        Frameworks.Controller.Create<SecondController>();
        var closed = new List<string>();
        foreach (var name in "下上")
            MessageDialogController.Create(new MessageDialogParameter("題", $"{name}") { onPushOkBtn = () => closed.Add($"{name}") });
        for (var i = 0; i < 2; i++)
        {
            test.Run(0.5);
            if (useBackKey)
                test.Back();
            else
                test.Tap("OkCloseBtn");
        }
        test.Step(2);
        Assert.Equal(["上", "下"], closed);
        Assert.False(test.Game.Events.IsOn);
    }

    [Fact]
    public void A_screen_is_torn_down_once()
    {
        using var test = TestScreens.Start();
        PopupController.Create<LowerController>();
        test.Step(2);
        TestScreens.Events.Clear();
        var lower = test.Game.Scene.Find<LowerController>()!;
        lower.Close(notifyParent: false);
        PrefabControllerActivator.SharedInstance.Remove(lower);
        PrefabControllerActivator.SharedInstance.Terminate();
        test.Step(2);
        Assert.Single(TestScreens.Events, "Lower disappears");
    }

    [Fact]
    public void A_screen_that_throws_does_not_block_other_screens()
    {
        using var test = TestScreens.Start();
        LoggingPopupController.Next.Value.Throws = true;
        PopupController.Create<LowerController>();
        LoggingPopupController.Next.Value.Throws = false;
        test.Step(2);
        TestScreens.AssertTopScreenTakesInput();
        Frameworks.Controller.Create<SecondController>(completed: (_, _) => throw new InvalidOperationException("as expected"));
        test.Step(2);
        Assert.Equal("Second view appears", TestScreens.Events[^1]);
        TestScreens.AssertTopScreenTakesInput();
        Assert.Equal(2, test.Errors.Count);
        test.Errors.Clear();
    }

    [Fact]
    public void Screens_can_be_instantiated_asynchronously()
    {
        using var test = TestScreens.Start();
        PrefabControllerActivator.SharedInstance.IsCreateControllerAsync = true;
        Frameworks.Controller.Create<SecondController>();
        Assert.Empty(TestScreens.Events);
        test.Step(5);
        Assert.Equal("Second view appears", TestScreens.Events[^1]);
        TestScreens.AssertTopScreenTakesInput();
    }

    [Theory]
    [InlineData("Battle.prefab", "Battle")]
    [InlineData("home/Row.prefab", "home/Row")]
    public void Templates_are_found_by_their_asset_names(string assetName, string path) =>
        Assert.Equal(path, PrefabController.GetPrefabResourcePathName(assetName));
}
