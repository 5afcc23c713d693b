/*
 * Tests the popup stack: closing twice, closing out of order, opening during an animation, close
 * handlers and lookup by type. Tests open popups through their controllers, step or run the game
 * so that transitions finish, then compare the names on the stack. TestScreens.Events records what
 * the test screens did, and AssertTopScreenTakesInput catches input that stays blocked. The last
 * test mixes these operations at random, with Act choosing one step at a time.
 */
namespace Orvane.Tests;

public sealed class PopupTests
{
    /// <summary>
    /// Enumerates from the top down, so the expected name lists start with the front screen.
    /// </summary>
    private static ControllerStack Stack => PrefabControllerActivator.SharedInstance.ControllerStack;

    [Fact]
    public void Closing_a_popup_twice_does_not_close_the_one_below()
    {
        using var test = TestScreens.Start();
        DialogHelper.CreateDialog("題", "下");
        DialogHelper.CreateDialog("題", "上");
        test.Run(1);
        var upper = (PopupController)Stack.Peek()!;
        upper.OnClose();
        test.Step();
        // The first OnClose has only started the closing animation. The repeated calls hit a popup
        // that is on its way out and must not be passed on to the dialog below.
        upper.OnClose();
        upper.Close(notifyParent: false);
        test.Run(1);

        PopupController.Create<UpperController>();
        test.Step(2);
        upper = (PopupController)Stack.Peek()!;
        upper.Close(notifyParent: false);
        upper.Close(notifyParent: false);
        Assert.Equal(["MessageDialog", "First"], Stack.Select(open => open.Object.Name));
        TestScreens.AssertTopScreenTakesInput();
    }

    [Fact]
    public void A_dialog_that_opens_during_a_closing_animation_stays_until_it_is_answered()
    {
        using var test = TestScreens.Start();
        DialogHelper.CreateDialog("題", "下");
        test.Run(1);
        ((PopupController)Stack.Peek()!).OnClose();
        // The lower dialog is still closing at this moment, and its end must not take the new
        // dialog with it.
        DialogHelper.CreateDialog("題", "上");
        test.Run(1);
        var upper = Assert.IsType<MessageDialogController>(Stack.Peek());
        Assert.False(upper.IsClosing);

        upper.OnClose();
        test.Run(1);
        Assert.Equal(["First"], Stack.Select(open => open.Object.Name));
        TestScreens.AssertTopScreenTakesInput();
    }

    [Fact]
    public void Popups_open_and_close_at_time_scale_zero()
    {
        using var test = TestScreens.Start();
        // Opening and closing must run on real time, since game time stands still here.
        test.Game.Time.Scale = 0;
        MessageDialogController.Create(new MessageDialogParameter("題", "文") { isNotifyParent = true });
        test.Run(0.5);
        Assert.True(test.Shows("文"));
        test.Tap("OkCloseBtn");
        test.Run(0.5);
        Assert.False(test.Shows("文"));
        Assert.Null(test.Game.Scene.Find<MessageDialogController>());
        // Comes from isNotifyParent, which makes the closing dialog tell the screen below.
        Assert.Contains("First refreshes", TestScreens.Events);
        TestScreens.AssertTopScreenTakesInput();
    }

    [Fact]
    public void Closing_a_popup_also_closes_the_popups_above_it()
    {
        using var test = TestScreens.Start();
        PopupController.Create<LowerController>();
        PopupController.Create<UpperController>();
        var closed = 0;
        PopupController.AddClosedHandler("Upper", () => closed++);
        test.Step(2);
        // Closing the lower popup takes the upper one with it, and that counts as a close for the
        // handler.
        test.Game.Scene.Find<LowerController>()!.Close(notifyParent: false);
        test.Step(2);
        Assert.Equal(["First"], Stack.Select(open => open.Object.Name));
        PopupController.Create<UpperController>();
        test.Step(2);
        test.Back();
        test.Step(2);
        // A handler is used up by the first close. The second Upper popup closes as well, yet the
        // count stays at 1.
        Assert.Equal(1, closed);
        TestScreens.AssertTopScreenTakesInput();
    }

    [Fact]
    public void A_restart_forgets_who_waits_for_a_popup_to_close()
    {
        using var test = TestScreens.Start();
        var closed = 0;
        PopupController.AddClosedHandler("Upper", () => closed++);
        // The handler is registered under a name, so without being forgotten it would fire for a
        // popup of the same name after the restart.
        AppController.RestartApplication(cacheClear: false);
        test.WaitForTitle();
        PopupController.Create<UpperController>();
        test.Step(2);
        test.Game.Scene.Find<UpperController>()!.Close(notifyParent: false);
        test.Step(2);
        Assert.Equal(0, closed);
    }

    [Fact]
    public void GetInstance_returns_the_older_of_two_popups_of_the_same_type()
    {
        using var test = TestScreens.Start();
        PopupController.Create<UpperController>();
        var lower = RootObject.GetInstance<LoggingView>();
        DialogHelper.CreateDialog("題", "下");
        DialogHelper.CreateDialog("題", "上");
        test.Step(2);
        // The stack lists the newest first, so views[1] is the older dialog.
        var views = Stack.Take(2).Select(open => ((Frameworks.Controller)open).GetRootObject<MessageDialogs.MessageDialog>()).ToArray();
        Assert.Same(views[1], RootObject.GetInstance<MessageDialogs.MessageDialog>());
        test.Back();
        test.Step(2);
        Assert.Same(views[1], RootObject.GetInstance<MessageDialogs.MessageDialog>());
        test.Back();
        test.Step(2);
        Assert.Null(RootObject.GetInstance<MessageDialogs.MessageDialog>());
        // Removing both dialogs must leave the lookup of other view types untouched.
        Assert.Same(lower, RootObject.GetInstance<LoggingView>());
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    public void Input_still_works_after_random_opening_and_closing(int seed)
    {
        using var test = TestScreens.Start();
        Frameworks.Controller.Create<HillController>();
        test.Step(2);
        // A fixed seed repeats the same sequence, so a failing case can be replayed. Adding or
        // reordering draws in the loop or in Act changes what each seed covers.
        var random = new Random(seed);
        for (var i = 0; i < 300; i++)
        {
            Act(test, random);
            // Zero to three steps often leave a transition unfinished when the next action
            // arrives.
            test.Step(random.Next(4));
            if (random.Next(10) > 0)
                continue;
            // Act may have left a failing or cancelled result here, which would spoil whatever is
            // still opening. The run of one second then lets animations and the press delay end.
            LoggingPopupController.Next.Value.Status = ControllerTransitionStatus.Completed;
            test.Run(1);
            TestScreens.AssertTopScreenTakesInput();
            // Older presses must go, or the check below could pass on an earlier one.
            TestScreens.Events.Clear();
            var front = Stack.Peek()!.Object.Name;
            // Dialogs have no button named after their object, so only the input check applies to
            // them.
            if (test.Game.Scene.Find(front + "Btn") is null)
                continue;
            test.Tap($"{front}Btn");
            Assert.Contains($"{front} pressed", TestScreens.Events);
        }
    }

    private static void Act(TestGame test, Random random)
    {
        var open = test.Game.Scene.Root.AllInChildren<PopupController>();
        // May be a popup covered by others or one that is already closing, which are the cases
        // worth provoking.
        var any = open.Count == 0 ? null : open[random.Next(open.Count)];
        // Two openings in five fail or are cancelled, so error paths mix with normal ones.
        LoggingPopupController.Next.Value.Status = random.Next(5) switch
        {
            0 => ControllerTransitionStatus.Failed,
            1 => ControllerTransitionStatus.Canceled,
            _ => ControllerTransitionStatus.Completed,
        };
        switch (random.Next(11))
        {
            case 0:
                Frameworks.Controller.Create<ShoreController>();
                break;
            case 1:
                Frameworks.Controller.Create<HillController>();
                break;
            case 2:
                PopupController.Create<LowerController>();
                break;
            case 3:
                PopupController.Create<UpperController>();
                break;
            case 4:
                DialogHelper.CreateDialog("題", "文");
                break;
            case 5:
                PopupController.Create<CommonPopupController>(new CommonPopupParameter { title = "題", message = "問" });
                break;
            case 6:
                any?.Close(notifyParent: random.Next(2) == 0);
                // The second call closes the same popup again at once, which must have no further
                // effect.
                any?.Close(notifyParent: false);
                break;
            case 7:
                any?.OnCloseWithNotifyParent();
                break;
            case 8:
                test.Game.Input.KeyDown("Escape");
                break;
            case 9:
                LoadingPopupController.Create("test", null);
                // The overlay is held for zero to two steps, so it may be released before it was
                // ever visible. Each Create here is matched by one Complete.
                test.Step(random.Next(3));
                LoadingPopupController.Complete(typeof(PopupTests));
                break;
            default:
                // Removing all popups is kept rare, at one action in 55, so that deep stacks can
                // build up.
                if (random.Next(5) == 0)
                    PopupController.DeletePopups();
                break;
        }
    }
}
