/*
 * Drives the confirmation and message dialogs through simulated taps, the back key and direct
 * handler calls. Each test starts the test screens, opens a dialog, steps the game until it can
 * take input, acts, and steps again so that closing can finish. The outcome is read from the text
 * on screen, the controller stack or the layout rectangles.
 */
namespace Orvane.Tests;

public sealed class DialogTests
{
    /// <summary>
    /// An empty button name stands for the back key, which acts like the first button unless the
    /// dialog blocks it.
    /// </summary>
    [Theory]
    [InlineData("NoBtn", "first", false)]
    [InlineData("YesBtn", "second", false)]
    [InlineData("ThirdBtn", "third", false)]
    [InlineData("", "first", false)]
    [InlineData("", "", true)]
    public void A_button_closes_the_confirmation_dialog_and_runs_its_action(string button, string expected, bool isBlockingBackKey)
    {
        using var test = TestScreens.Start();
        // Holds the last action that ran, so "stays" would show up if the action that keeps the
        // dialog open ran last.
        var answer = "";
        PopupController.Create<CommonPopupController>(new CommonPopupParameter
        {
            title = "題",
            message = "問い",
            hasThreeButton = true,
            IsBlockBackKey = isBlockingBackKey,
            onPushFirstButton = () => answer = "first",
            onPushFirstButtonNotClose = () => answer = "stays",
            onPushSecondButton = () => answer = "second",
            onPushThirdButton = () => answer = "third",
        });
        // A popup ignores presses just after it opens, so a tap without this wait would be lost.
        test.Step(20);
        if (button.Length > 0)
            test.Tap(button);
        else
            test.Back();
        test.Step(2);
        Assert.Equal((expected, isBlockingBackKey), (answer, test.Shows("問い")));
    }

    [Fact]
    public void A_dialog_under_another_popup_ignores_its_buttons()
    {
        using var test = TestScreens.Start();
        PopupController.Create<CommonPopupController>(new CommonPopupParameter { title = "題", message = "問い" });
        DialogHelper.CreateDialog("題", "上");
        test.Step(20);
        // Calling the handler directly bypasses the input system, so the covered dialog itself has
        // to refuse the press.
        RootObject.GetInstance<CommonPopups.CommonPopup>()!.OnPressYesBtn();
        test.Step(2);
        Assert.Equal("MessageDialog", PrefabControllerActivator.SharedInstance.ControllerStack.Peek()!.Object.Name);
        Assert.NotNull(test.Game.Scene.Find<CommonPopupController>());
    }

    [Fact]
    public void The_back_key_runs_the_action_of_a_dialog_that_stays_open()
    {
        using var test = TestScreens.Start();
        AppController.PopupBan();
        test.Step(20);
        test.Back();
        test.Step(5);
        Assert.IsType<MainController>(PrefabControllerActivator.SharedInstance.CurrentRootController);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(12)]
    public void The_panel_grows_to_fit_a_long_message(int lines)
    {
        using var test = TestScreens.Start();
        DialogHelper.CreateDialog("題", string.Join('\n', Enumerable.Repeat("行です。", lines)));
        test.Step(20);
        var message = test.Hand.Find("_message").Rectangle!;
        // Each line needs more than 28 units, so 12 lines must exceed 336, and the surrounding
        // _texts area must have grown at least as much.
        Assert.True(message.Height > lines * 28);
        Assert.True(message.Height <= test.Hand.Find("_texts").Rectangle!.Height);
    }
}
