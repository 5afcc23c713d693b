/*
 * Builds a tour's waiting steps from TourPlayer's Until, Pause and Settle; they differ in the
 * condition polled and the failure message.
 */
namespace Orvane.Desktop;

/// <summary>Steps that let time pass.</summary>
internal static class WaitSteps
{
    /// <summary>
    /// Finding the target is not enough: while Events.IsOn is false, the step keeps waiting.
    /// </summary>
    [Step("wait")]
    public static IEnumerable<int> Wait(TourPlayer player, Target target, double seconds = TourPlayer.Timeout) =>
        player.Until(() => player.Game.Events.IsOn && target.FindAll(player.Game).Count > 0, $"{target} did not appear.", seconds);

    [Step("wait gone")]
    private static IEnumerable<int> WaitGone(TourPlayer player, Target target, double seconds = TourPlayer.Timeout) =>
        player.Until(() => target.FindAll(player.Game).Count == 0, $"{target} did not disappear.", seconds);

    [Step("wait idle")]
    public static IEnumerable<int> WaitIdle(TourPlayer player) =>
        player.Until(() => !player.IsBusy, "The game is still loading or waiting for the server.").Concat(player.Settle());

    [Step("run")]
    private static IEnumerable<int> Run(TourPlayer player, double seconds)
    {
        // Run is not an iterator, so this takes effect when the step is called, before its
        // sequence is enumerated.
        player.IsTimed = true;
        return player.Pause(seconds);
    }
}
