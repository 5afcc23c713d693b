using Orvane.Commons;
using Tessel;

namespace Orvane.Desktop;

/// <summary>Steps that get to a screen.</summary>
internal static class NavigationSteps
{
    private const int MaxArrivalPopups = 20;

    /// <summary>Goes from the start or the title to home, and closes the popups that open there on arrival.</summary>
    [Step("home")]
    private static IEnumerable<int> Home(TourPlayer player) =>
        WaitSteps.Wait(player, new Target("TapToStart"))
            .Concat(InputSteps.Tap(player, new Target("TapToStart")))
            .Concat(WaitSteps.Wait(player, new Target("HomeTab")))
            .Concat(HomeArrival.Skip(player.Game))
            .Concat(WaitSteps.WaitIdle(player))
            .Concat(ClosePopups(player));

    /// <summary>Turns on the introductions to screens and the invitation after the first login chain.</summary>
    [Step("first visits")]
    private static void FirstVisits(TourPlayer player) => GameData.Instance.FirstViewEnable = true;

    /// <summary>Presses the back key until no popup is open.</summary>
    [Step("close popups", Settles = true)]
    private static IEnumerable<int> ClosePopups(TourPlayer player)
    {
        for (var count = 0; PrefabControllerActivator.SharedInstance.ControllerStack.Peek() is PopupController popup; count++)
        {
            if (count == MaxArrivalPopups)
                throw new TourException($"The back key does not close {popup.Object.Name}.");
            foreach (var frame in player.Input.Back().Concat(player.Settle()))
                yield return frame;
        }
    }

    [Step("open")]
    private static IEnumerable<int> Open(TourPlayer player, string name, string[] values)
    {
        // A frame of its own keeps the previous step's work out of the measured opening time.
        yield return 0;
        Opener.Open(name, values);
        foreach (var frame in player.Until(() => player.Game.Events.IsOn && !Asset.IsLoading, $"{name} did not open."))
            yield return frame;
    }
}
