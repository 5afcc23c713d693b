namespace Orvane.Tests;

/// <summary>Starts a test game and navigates to the title or the home screen.</summary>
internal static class StartAt
{
    /// <summary>The title, ready for a tap.</summary>
    /// <param name="content">Content that replaces the game's own. It is added before the title preloads any records.</param>
    public static TestGame Title(string? player = null, DateTime? date = null, Package? content = null)
    {
        var test = TestGame.Start(
            date: date ?? new DateTime(2026, 4, 20, 9, 0, 0, DateTimeKind.Local), player: player, code: typeof(StartAt).Assembly);
        if (content is not null)
            test.Game.Library.Add(content);
        test.WaitForTitle();
        return test;
    }

    public static TestGame Home(string? player = "two-worlds", DateTime? date = null)
    {
        var test = Title(player, date);
        test.TapToStart();
        return test;
    }
}
