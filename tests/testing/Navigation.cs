namespace Orvane.Testing;

/// <summary>Takes a test game from the splash screen to the home screen.</summary>
public static class Navigation
{
    public static void WaitForTitle(this TestGame test) =>
        test.RunUntil(() => test.Hand.Exists("TapToStart") && !LoadingPopupController.Exists && test.Game.Events.IsOn);

    public static void TapToStart(this TestGame test)
    {
        test.Tap("TapToStart");
        test.RunUntil(() => test.Hand.Exists("HomeTab") && test.Game.Events.IsOn);
        test.Act(Desktop.HomeArrival.Skip(test.Game));
        test.Run(1);
    }
}
