namespace Orvane.Tests;

public sealed class LoadingTests
{
    [Fact]
    public void The_overlay_goes_with_its_last_caller_and_starts_to_count_anew()
    {
        using var test = Diary.Start();
        Wait();
        Wait();
        Complete();
        Assert.True(LoadingPopupController.Exists);
        Complete();
        Assert.False(LoadingPopupController.Exists);

        // One dies with its screen while two still wait.
        Wait();
        Wait();
        PrefabControllerActivator.SharedInstance.CurrentRootController!.Object.Destroy();
        PrefabControllerActivator.SharedInstance.Replace<SecondController>(null, null);
        test.Step(2);
        Wait();
        Complete();
        test.Step(2);
        Diary.CheckFront();
    }

    [Fact]
    public void A_screen_that_fails_takes_no_other_caller_along()
    {
        using var test = Diary.Start();
        Wait();
        DiaryPopupController.Next.Value.ViewFails = true;
        Frameworks.Controller.Create<SecondController>();
        test.Step(2);
        Assert.True(LoadingPopupController.Exists);
        Complete();
        test.Step(2);
        Diary.CheckFront();
        Assert.Equal("First", RootObject.GetInstance<DiaryView>()!.Controller.Object.Name);
    }

    [Fact]
    public void A_stronger_look_wins_and_a_short_wait_shows_nothing()
    {
        using var test = Diary.Start();
        test.Game.Time.Scale = 0;
        Wait();
        test.Run(0.25);
        Assert.False(test.Shows("よみこみ中"));
        test.Run(0.1);
        Assert.True(test.Shows("よみこみ中"));

        var count = 50;
        LoadingPopupController.Create("test", new LoadingPopupParameter { loadingType = LoadingType.Progress, maxCount = 200, onProgress = () => count });
        Wait();
        test.Step(2);
        Assert.True(test.Shows("25%"));
        count = 300;
        test.Step();
        Assert.True(test.Shows("100%"));
        LoadingPopupController.Complete(typeof(LoadingTests), forced: true);
        Assert.Equal((false, 0), (LoadingPopupController.Exists, LoadingPopupController.LoadingNestCounter));
    }

    [Fact]
    public void A_screen_can_wait_behind_the_overlay_for_a_tap()
    {
        using var test = Diary.Start();
        LoadingPopupController.CreateTips(typeof(LoadingTests), isWaitingTap: true);
        Frameworks.Controller.Create<SecondController>();
        test.Run(1);
        Assert.True(test.Shows("画面をタップ"));
        Assert.DoesNotContain("Second appears", Diary.Lines);
        test.Tap("_blind");
        test.Step(2);
        Assert.Contains("Second appears", Diary.Lines);
        Diary.CheckFront();
    }

    [Fact]
    public void The_back_key_does_nothing_while_the_game_waits()
    {
        using var test = Diary.Start();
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
        test.Back();
        test.Step(2);
        Assert.Equal("First", PrefabControllerActivator.SharedInstance.ControllerStack.Peek()!.Object.Name);
    }

    private static void Wait() => LoadingPopupController.Create("test", null);

    private static void Complete() => LoadingPopupController.Complete(typeof(LoadingTests));
}
