using System.Numerics;

namespace Orvane.Desktop;

/// <summary>Steps that do what a player does with the mouse and the keyboard.</summary>
internal static class InputSteps
{
    [Step("tap", Settles = true)]
    public static IEnumerable<int> Tap(TourPlayer player, Target target) => Hold(player, target, seconds: 0);

    [Step("tap at", Settles = true)]
    private static IEnumerable<int> TapAt(TourPlayer player, Vector2 point) => player.Input.Hold(point, seconds: 0);

    /// <summary>Waits until the target can be touched, scrolling towards it if it is in a list, then presses it.</summary>
    [Step("hold", Settles = true)]
    private static IEnumerable<int> Hold(TourPlayer player, Target target, double seconds, string? picture = null)
    {
        var end = player.Game.Time.Real + TourPlayer.Timeout;
        Vector2 point;
        while (true)
        {
            var isThere = target.TryAim(player.Game, out point, out var reason);
            if (isThere && !player.Game.Events.IgnoresPress(point))
                break;
            if (player.Game.Time.Real > end)
                throw new TourException($"{target} can't be touched: {reason}. On the screen: {player.ScreenText}");
            // What appears late may also slide or grow into place. A popup may still be growing while it takes no presses, so aim again.
            foreach (var frame in isThere ? [0] : ScrollOnce(player, target).Concat(player.Settle()))
                yield return frame;
        }
        foreach (var frame in player.Input.Hold(point, seconds, picture is null ? null : ScreenSteps.Picture(player, picture)))
            yield return frame;
    }

    /// <summary>Presses one point several times, like a double-click: it does not wait for what the first press has brought up.</summary>
    [Step("clicks", Settles = true)]
    private static IEnumerable<int> Click(TourPlayer player, Target target, int times = 2, double interval = 0.15)
    {
        var start = player.Game.Time.Real;
        Vector2 point;
        for (var end = start + TourPlayer.Timeout; !target.TryAim(player.Game, out point, out var reason) || player.Game.Events.IgnoresPress(point);)
        {
            if (player.Game.Time.Real > end)
                throw new TourException($"{target} can't be touched: {reason}. On the screen: {player.ScreenText}");
            yield return 0;
        }
        foreach (var frame in player.Input.Click(point, times, interval))
            yield return frame;
    }

    /// <summary>Clicks whatever is there from this frame on, also while the game is busy.</summary>
    [Step("clicks at")]
    private static IEnumerable<int> ClickAt(TourPlayer player, Vector2 point, int times = 2, double interval = 0.15) =>
        player.Input.Click(point, times, interval);

    [Step("scroll to", Settles = true)]
    private static IEnumerable<int> ScrollTo(TourPlayer player, Target target)
    {
        const int attempts = 12;
        if (target.FindInList(player.Game) is not { } row)
            throw new TourException($"{target} is not in a list. On the screen: {player.ScreenText}");
        for (var i = 0; i < attempts; i++)
        {
            var before = row.Position;
            foreach (var frame in player.Input.ScrollTowards(row))
                yield return frame;
            if (Vector3.Distance(before, row.Position) < 1)
                break;
        }
    }

    [Step("drag", Settles = true)]
    private static IEnumerable<int> Drag(TourPlayer player, Vector2 from, Vector2 to, double seconds = 0.3) =>
        player.Input.Drag(from, to, seconds);

    [Step("back", Settles = true)]
    private static IEnumerable<int> Back(TourPlayer player) => player.Input.Back();

    [Step("type", Settles = true)]
    private static IEnumerable<int> Type(TourPlayer player, string text) => player.Input.Type(text);

    [Step("key", Settles = true)]
    private static IEnumerable<int> Key(TourPlayer player, string key) => player.Input.PressKey(key);

    [Step("paste", Settles = true)]
    private static IEnumerable<int> Paste(TourPlayer player) => player.Input.PressKey(Engine.Input.PasteKey);

    private static IEnumerable<int> ScrollOnce(TourPlayer player, Target target) =>
        target.FindInList(player.Game) is { } row ? player.Input.ScrollTowards(row) : [];
}
