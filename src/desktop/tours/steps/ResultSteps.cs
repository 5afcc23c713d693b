namespace Orvane.Desktop;

/// <summary>Steps for the screens after a won battle.</summary>
internal static class ResultSteps
{
    /// <summary>Hurries the first result screen and closes its popups, which vary from win to win, until its OK button appears.</summary>
    [Step("result skip")]
    private static IEnumerable<int> Skip(TourPlayer player)
    {
        var input = player.Input;
        return player.Until(() => input.Exists("ResultTop/OkBtn"), "The result never ends.", seconds: 120)
            .SelectMany(frame => TapIfPossible("CloseBtn") ?? TapIfPossible("HurryBtn") ?? [frame]);

        IEnumerable<int>? TapIfPossible(string name) =>
            !player.IsBusy && input.FindAll(name) is [var button] && input.TryAim(button, out var point, out _)
                ? input.Hold(point, seconds: 0)
                : null;
    }
}
