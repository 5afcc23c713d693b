using System.Text.Json;
using System.Text.Json.Serialization;

namespace Orvane.Bench;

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

    /// <summary>How often the player had to wait for AP, in the game or until the next sitting.</summary>
    public int ApWaits { get; set; }

    /// <summary>The day on which the last story played, or null before that.</summary>
    public int? EndingDay { get; set; }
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

    private void Save() => File.WriteAllText(_file, JsonSerializer.Serialize(this));
}
