/*
 * Tests the loading overlay, which callers share by counting: each Create adds a hold, each
 * Complete releases one, and the last release closes it. Wait and Complete wrap those calls for
 * the tests. Further cases cover the delay before it shows, progress and tips styles, a screen
 * held back until a tap, and the back key. Many tests end by checking that the top screen takes
 * input again, since a leaked hold would leave the game blocked.
 */
namespace Orvane.Tests;

public sealed class LoadingTests
{
    [Fact]
    public void The_overlay_closes_with_its_last_caller_and_a_new_overlay_counts_from_zero()
    {
        using var test = TestScreens.Start();
        Wait();
        Wait();
        Complete();
        Assert.True(LoadingPopupController.Exists);
        Complete();
        Assert.False(LoadingPopupController.Exists);

        // The overlay is destroyed with its screen while two callers still hold it.
        Wait();
        Wait();
        // Destroying the screen skips both Complete calls. If the count of 2 survived, the single
        // Wait and Complete below would leave it at 2 and the overlay would never close.
        PrefabControllerActivator.SharedInstance.CurrentRootController!.Object.Destroy();
        PrefabControllerActivator.SharedInstance.Replace<SecondController>(null, null);
        test.Step(2);
        Wait();
        Complete();
        test.Step(2);
        TestScreens.AssertTopScreenTakesInput();
    }

    [Fact]
    public void A_screen_that_fails_to_open_releases_only_its_own_hold_on_the_overlay()
    {
        using var test = TestScreens.Start();
        Wait();
        LoggingPopupController.Next.Value.ViewFails = true;
        Frameworks.Controller.Create<SecondController>();
        test.Step(2);
        // The failed screen may release only the hold it took itself; the test's own Wait still
        // keeps the overlay open.
        Assert.True(LoadingPopupController.Exists);
        Complete();
        test.Step(2);
        TestScreens.AssertTopScreenTakesInput();
        Assert.Equal("First", RootObject.GetInstance<LoggingView>()!.Controller.Object.Name);
    }

    [Fact]
    public void The_overlay_appears_after_a_delay_and_the_highest_style_wins()
    {
        using var test = TestScreens.Start();
        // With game time stopped, the overlay can appear only if its delay runs on real time.
        test.Game.Time.Scale = 0;
        Wait();
        test.Run(0.25);
        Assert.False(test.Shows("よみこみ中"));
        // The overlay is still hidden after 0.25 seconds and visible after 0.35.
        test.Run(0.1);
        Assert.True(test.Shows("よみこみ中"));

        var count = 50;
        LoadingPopupController.Create(
            "test", new LoadingPopupParameter { loadingType = LoadingType.Progress, maxCount = 200, onProgress = () => count });
        // A plain caller that joins later must not replace the progress display with the ordinary
        // one.
        Wait();
        test.Step(2);
        // Progress is read again as the game steps: 50 of 200 gives 25%, and 300 of 200 is capped
        // at 100%.
        Assert.True(test.Shows("25%"));
        count = 300;
        test.Step();
        Assert.True(test.Shows("100%"));
        // Three holds are open here; a forced Complete drops them all at once.
        LoadingPopupController.Complete(typeof(LoadingTests), forced: true);
        Assert.Equal((false, 0), (LoadingPopupController.Exists, LoadingPopupController.LoadingNestCounter));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_tips_card_shows_a_tip_even_if_the_overlay_is_already_open(bool isOpen)
    {
        using var test = TestScreens.Start();
        if (isOpen)
            Wait();
        LoadingPopupController.CreateTips(typeof(LoadingTests), isWaitingTap: false);
        test.Step(2);
        // Which tip is chosen is left open, so the title of any loaded tip will do.
        Assert.Contains(Asset.LoadAll<TipsForm>(), tip => test.Shows(tip.Title));
    }

    [Fact]
    public void A_screen_can_wait_behind_the_overlay_for_a_tap()
    {
        using var test = TestScreens.Start();
        LoadingPopupController.CreateTips(typeof(LoadingTests), isWaitingTap: true);
        Frameworks.Controller.Create<SecondController>();
        test.Run(1);
        Assert.True(test.Shows("画面をタップ"));
        // The second screen has been created, but it may not appear before the tap on the blind.
        Assert.DoesNotContain("Second appears", TestScreens.Events);
        test.Tap("_blind");
        test.Step(2);
        Assert.Contains("Second appears", TestScreens.Events);
        TestScreens.AssertTopScreenTakesInput();
    }

    [Fact]
    public void The_back_key_is_ignored_while_the_overlay_is_open()
    {
        using var test = TestScreens.Start();
        PopupController.Create<LowerController>();
        test.Step(2);
        Wait();
        test.Step(2);
        test.Back();
        test.Step(2);
        Assert.Equal("Lower", PrefabControllerActivator.SharedInstance.ControllerStack.Peek()!.Object.Name);
        Assert.True(LoadingPopupController.Exists);
        Complete();
        test.Step(2);
        // The same key closes the popup once the overlay is gone, which shows that the overlay
        // alone blocked it before.
        test.Back();
        test.Step(2);
        Assert.Equal("First", PrefabControllerActivator.SharedInstance.ControllerStack.Peek()!.Object.Name);
    }

    private static void Wait() => LoadingPopupController.Create("test", null);

    private static void Complete() => LoadingPopupController.Complete(typeof(LoadingTests));
}
