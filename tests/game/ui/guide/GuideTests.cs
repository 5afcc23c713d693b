/*
 * Checks when the guide speaks and how large its balloon is, by putting one message record into an
 * empty test game with a fixed clock and running game time past the moments when the balloon
 * should appear and vanish.
 */
using System.Numerics;

namespace Orvane.Tests;

public sealed class GuideTests
{
    /// <summary>A line's record, and whether it is shown today.</summary>
    [Theory]
    [InlineData("""{ "message": "七文字のことば" }""", true)]
    [InlineData("""{ "message": "七文字のことば", "startDateTime": "2026/04/19 00:00:00", "endDateTime": "" }""", true)]
    [InlineData("""{ "message": "七文字のことば", "endDateTime": "2026/04/19 23:59:59" }""", false)]
    [InlineData("""{ "message": "七文字のことば", "startDateTime": "来年" }""", false)]
    [InlineData("""{ "message": "七文字のことば", "when": "yearly 4/20" }""", true)]
    [InlineData("""{ "message": "七文字のことば", "when": "yearly 4/21-4/22" }""", false)]
    [InlineData("", false)]
    public void The_guide_shows_only_lines_valid_today_in_a_balloon_sized_to_the_text(string line, bool isSaid)
    {
        using var test = TestGame.Empty(date: new DateTime(2026, 4, 20, 9, 0, 0, DateTimeKind.Local));
        // An empty line leaves the message list empty, so the guide has nothing to say.
        test.Game.Library.Add(TestContent.Of(("settings/DrRezoMessages.json", $$"""{ "messages": [{{line}}] }""")));
        var warnings = 0;
        test.Game.Log.Written += (level, _) => warnings += level == LogLevel.Warning ? 1 : 0;
        test.Open("Application");
        var guide = test.Open("home/Guide").Get<DrRezo>()!;
        guide.Create();
        guide.Talk();
        // 4.9 + 0.2 = 5.1 seconds, so the balloon must appear about five seconds after Talk and be
        // gone by 8.1.
        test.Run(4.9);
        Assert.Null(test.Game.Scene.Find("Balloon"));
        test.Run(0.2);
        Assert.Equal(isSaid, test.Game.Scene.Find("Balloon") is not null);
        if (isSaid)
        {
            Assert.Equal(new Vector2(122, 81), test.Game.Scene.Find("Balloon")!.Rectangle!.Size);
            Assert.Equal(new Vector2(72, 38), test.Game.Scene.Find("message")!.Rectangle!.Size);
        }
        test.Run(3);
        Assert.Null(test.Game.Scene.Find("Balloon"));
        // The long run shows that the unreadable start date is warned about once and not again as
        // time goes on.
        test.Run(20);
        Assert.Equal(line.Contains("来年", StringComparison.Ordinal) ? 1 : 0, warnings);
    }
}
