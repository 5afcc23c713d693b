namespace Orvane.Desktop;

/// <summary>
/// A way through the screens that the monkey follows for a while. Exploring alone plays few battles, and hardly ever brings several
/// players into one room at the same time.
/// </summary>
/// <param name="Taps">The ends of the controls' paths. The first one that is on the screen is tapped.</param>
internal sealed record Errand(params string[] Taps)
{
    /// <summary>Seconds for which all monkeys follow their errands, and then explore.</summary>
    private const double Period = 150;

    private static readonly string[] Onwards = ["/OkBtn", "/OkCloseBtn", "/NextBtn", "/SkipBtn", "/HurryBtn", "Title/View"];
    private static readonly string[] ToChapter = ["/Chapter", "/World", "/HomeTab"];

    private static readonly Errand Battle = new(["/StartBtn", "/SingleBtn", "/BattleBtn", .. Onwards, .. ToChapter]);
    private static readonly Errand Guest = new(["/ReadyBtn", "/Row", "/ResetBtn", .. Onwards, "/MultiRoomBtn", "/HomeTab"]);
    private static readonly Errand Host =
        new(["/StartBtn", "/CreateBtn", "/CreateRoomBtn", "/RoomSearchBtn", "/MultiBtn", .. Onwards, .. ToChapter]);

    /// <summary>The errand of a player at a time, or null to explore. The players take turns at hosting.</summary>
    public static Errand? Of(TourPlayer player, double seconds)
    {
        var (players, period) = (player.Tour.Players, (int)(seconds / Period));
        if (players.Count == 1)
            return period % 3 == 1 ? Battle : null;
        return period % 3 == 2 ? null : players[period / 3 % players.Count] == player ? Host : Guest;
    }

    /// <summary>The moves that lead on from this screen. None if it is not on the way.</summary>
    public Move[] Select(Move[] moves) => Taps
        .Select(end => Array.FindAll(moves, move => move.Gesture == Gesture.Tap && move.Name.EndsWith(end, StringComparison.Ordinal)))
        .FirstOrDefault(found => found.Length > 0, []);
}
