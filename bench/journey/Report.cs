/*
 * Turns the diary into console text: a line for a finished day, and a closing table with a row for
 * each leg. PrintDay also reads the live game data, so the game must be running. PrintTotals needs
 * only the diary, and so works after a failure too.
 */
namespace Orvane.Bench;

/// <summary>Prints the figures of a journey.</summary>
internal static class Report
{
    public static void PrintDay(Diary diary)
    {
        var (data, battles) = (GameData.Instance, diary.Battles.FindAll(battle => battle.Day == diary.Day));
        Console.WriteLine(
            $"day {diary.Day,2}: {battles.Count,2} battles, {Losses(battles),2} lost; {MainQuest.Cleared.Count(),3} chapters cleared, "
            + $"rank {data.Player.Rank.Value,2}, {data.Parties.Count,2} cats");
    }

    public static void PrintTotals(Diary diary)
    {
        Console.WriteLine();
        PrintRow("", "days", "battles", "losses", "training", "events", "rank", "cat level");
        // GroupBy keeps the order in which the legs first appear, so the rows follow the journey.
        foreach (var leg in diary.Battles.GroupBy(battle => battle.Leg))
            PrintLeg(leg.Key, [.. leg]);
        if (diary.Battles.Count > 0)
            PrintLeg("all", diary.Battles);
        Console.WriteLine();
        Console.WriteLine($"{diary.PlayTime.TotalHours:0.0} hours of play; waited for AP {diary.ApWaits} times.");
        Console.WriteLine(diary.EndingDay is { } day ? $"The last story played on day {day}." : "The last story has not played yet.");
    }

    /// <summary>
    /// The list must be in diary order and not empty, since its first and last entries give the
    /// days, and the last gives rank and level.
    /// </summary>
    private static void PrintLeg(string name, List<BattleEntry> battles) => PrintRow(
        name, $"{battles[0].Day}-{battles[^1].Day}", battles.Count, Losses(battles),
        battles.Count(battle => battle.Purpose == BattlePurpose.Training), battles.Count(battle => battle.Purpose == BattlePurpose.Event),
        battles[^1].Rank, battles[^1].CatLevel);

    private static void PrintRow(string name, params object[] cells) =>
        Console.WriteLine($"{name,-12}{string.Concat(cells.Select(cell => $"{cell,10}"))}");

    private static int Losses(List<BattleEntry> battles) => battles.Count(battle => !battle.IsWon);
}
