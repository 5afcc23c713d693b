using System.Text.Json;
using System.Text.Json.Serialization;

namespace Orvane.Bench;

/// <summary>A battle of the journey.</summary>
/// <param name="World">The world that the player was working through, also for a battle elsewhere.</param>
internal sealed record BattleEntry(int Day, int World, int Chapter, BattlePurpose Purpose, bool IsWon, int Rank, int TeamLevel);

internal enum BattlePurpose
{
    /// <summary>The next chapter of the main quest.</summary>
    Advance,

    /// <summary>A cleared chapter again, for coins and experience.</summary>
    Training,
    Event,
}

/// <summary>The journey's calendar and its record of battles. It is stored in the data folder, so that a journey can continue.</summary>
internal sealed class Diary
{
    private static readonly DateTime FirstDay = new(2026, 4, 20, 0, 0, 0, DateTimeKind.Local);
    private static readonly TimeSpan[] SittingTimes = [new(7, 30, 0), new(20, 0, 0)];

    private string _file = "";
    private bool _isVerbose;

    /// <summary>How many sittings have begun.</summary>
    public int Sittings { get; set; }
    public TimeSpan PlayTime { get; set; }
    public bool HasEnded { get; set; }
    public List<BattleEntry> Battles { get; init; } = [];

    [JsonIgnore]
    public string Activity { get; private set; } = "";

    /// <summary>The day of the current sitting, from 1.</summary>
    public int Day => (Sittings - 1) / SittingTimes.Length + 1;
    public int NextDay => Sittings / SittingTimes.Length + 1;
    public bool IsEvening => NextDay > Day;

    public static Diary Open(string folder, bool isVerbose)
    {
        var file = Path.Combine(Directory.CreateDirectory(folder).FullName, "journey.json");
        var diary = File.Exists(file) ? JsonSerializer.Deserialize<Diary>(File.ReadAllText(file))! : new Diary();
        (diary._file, diary._isVerbose) = (file, isVerbose);
        return diary;
    }

    /// <summary>Returns the date at which the sitting begins.</summary>
    public DateTime BeginSitting()
    {
        var time = SittingTimes[Sittings++ % SittingTimes.Length];
        Save();
        return FirstDay.AddDays(Day - 1) + time;
    }

    public void EndSitting(TimeSpan length)
    {
        PlayTime += length;
        Save();
        if (IsEvening || HasEnded)
            PrintDay();
    }

    /// <summary>Names what the player does next, for the report of a failure.</summary>
    public void Begin(string activity)
    {
        Activity = activity;
        Note(activity);
    }

    public void Note(string text)
    {
        if (_isVerbose)
            Console.WriteLine($"  {ServerTime.Now:MM-dd HH:mm} {text}");
    }

    public void Add(BattleEntry battle)
    {
        Battles.Add(battle);
        Save();
    }

    /// <summary>How often a chapter has been lost since it was last won.</summary>
    public int LossesAt(int chapter) =>
        Battles.Where(battle => battle.Chapter == chapter).Reverse().TakeWhile(battle => !battle.IsWon).Count();

    public void PrintWorlds()
    {
        Console.WriteLine();
        Console.WriteLine("world     days  battles   losses  main quest (lost)  training  events  rank  cat level");
        foreach (var world in Battles.GroupBy(battle => battle.World))
            PrintRow($"{world.Key}", [.. world]);
        if (Battles.Count > 0)
            PrintRow("all", Battles);
        var outcome = HasEnded ? "The last story has played" : "Stopped";
        Console.WriteLine($"{outcome} on day {Day}, after {PlayTime.TotalHours:0.0} hours of play.");
    }

    private static void PrintRow(string name, List<BattleEntry> battles)
    {
        var (days, last) = ($"{battles[0].Day}-{battles[^1].Day}", battles[^1]);
        var byPurpose = battles.ToLookup(battle => battle.Purpose);
        var advances = $"{byPurpose[BattlePurpose.Advance].Count()} ({Losses(byPurpose[BattlePurpose.Advance])})";
        Console.WriteLine(
            $"{name,5}{days,9}{battles.Count,9}{Losses(battles),9}{advances,19}{byPurpose[BattlePurpose.Training].Count(),10}"
            + $"{byPurpose[BattlePurpose.Event].Count(),8}{last.Rank,6}{last.TeamLevel,11}");
    }

    private static int Losses(IEnumerable<BattleEntry> battles) => battles.Count(battle => !battle.IsWon);

    private void PrintDay()
    {
        var (data, today) = (GameData.Instance, Battles.FindAll(battle => battle.Day == Day));
        Console.WriteLine(
            $"day {Day,2}: {today.Count,2} battles, {Losses(today),2} lost; {MainQuest.Cleared.Count(),2} stages cleared, "
            + $"rank {data.Player.Rank.Value,2}, {data.Parties.Count,2} cats, {data.Player.NormalCoin} coins");
    }

    private void Save() => File.WriteAllText(_file, JsonSerializer.Serialize(this));
}
