/*
 * Looks for leaks by restarting 51 times through the button of the fatal error dialog. Each round
 * counts the scene's objects and components with the restart under way, and every count must equal
 * the first.
 */
namespace Orvane.Tests;

public sealed class RestartTests
{
    [Fact]
    public void Repeated_restarts_leak_no_objects_or_components()
    {
        using var test = TestGame.Start();
        var first = Round(test);
        for (var i = 0; i < 50; i++)
            Assert.Equal(first, Round(test));
    }

    private static int Round(TestGame test)
    {
        test.WaitForTitle();
        test.Game.Time.Scale = 0;
        PopupHelper.PopupFatalError();
        test.Run(0.5);
        test.Tap("OkCloseBtn");
        test.Run(0.1);
        return Count(test.Game.Scene.Root);
    }

    private static int Count(GameObject target) => 1 + target.Components.Count + target.Children.Sum(Count);
}
