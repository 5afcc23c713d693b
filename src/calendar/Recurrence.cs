using System.Globalization;

namespace Orvane.Calendar;

/// <summary>
/// The days on which something is available, written as "always", "weekly Sat-Mon", "monthly 1-8|16-23", "yearly 12/29-1/3" or
/// "first 3d" (counted from the day on which the player finished the tutorial). Each range is a window of its own. A range may wrap
/// around the end of its week, month or year, and days that a month doesn't have are skipped.
/// </summary>
public sealed class Recurrence
{
    private const int LeapYear = 2000;

    private static readonly string[] Weekdays = ["Sun", "Mon", "Tue", "Wed", "Thu", "Fri", "Sat"];

    private readonly string _text;
    private readonly Cycle _cycle;
    private readonly (Day First, Day Last)[] _ranges;
    private readonly int _accountDays;

    private Recurrence(string text, Cycle cycle, (Day, Day)[] ranges, int accountDays = 0) =>
        (_text, _cycle, _ranges, _accountDays) = (text, cycle, ranges, accountDays);

    private enum Cycle
    {
        None,
        Weekly,
        Monthly,
        Yearly,
    }

    public static Recurrence Always { get; } = new("always", Cycle.None, []);

    /// <summary>Whether this is a "first" rule, whose single window depends on the account.</summary>
    public bool IsPerAccount => _accountDays > 0;

    /// <exception cref="FormatException">The text is not a valid rule.</exception>
    public static Recurrence Parse(string text)
    {
        return text.Split(' ') switch
        {
            ["always"] => Always,
            ["first", [.. var days, 'd']] => new(text, Cycle.None, [], Number(days, max: 365)),
            ["weekly", var ranges] => new(text, Cycle.Weekly, Ranges(ranges, Weekday)),
            ["monthly", var ranges] => new(text, Cycle.Monthly, Ranges(ranges, day => new Day(0, Number(day, max: 31) - 1))),
            ["yearly", var ranges] => new(text, Cycle.Yearly, Ranges(ranges, DayOfYear)),
            _ => throw Invalid(),
        };

        (Day, Day)[] Ranges(string ranges, Func<string, Day> parse) => Array.ConvertAll(ranges.Split('|'), range => range.Split('-') switch
        {
            [var only] => (parse(only), parse(only)),
            [var first, var last] => (parse(first), parse(last)),
            _ => throw Invalid(),
        });

        Day Weekday(string name) => Array.IndexOf(Weekdays, name) is >= 0 and var index ? new Day(0, index) : throw Invalid();

        Day DayOfYear(string date)
        {
            if (date.Split('/') is not [var monthText, var dayText])
                throw Invalid();
            var month = Number(monthText, max: 12);
            return new Day(month - 1, Number(dayText, DateTime.DaysInMonth(LeapYear, month)) - 1);
        }

        int Number(string digits, int max) =>
            int.TryParse(digits, NumberStyles.None, CultureInfo.InvariantCulture, out var number) && number >= 1 && number <= max
                ? number
                : throw Invalid();

        FormatException Invalid() => new(
            $"\"{text}\" is not a calendar rule. Examples: always, weekly Sat-Mon, monthly 1-8|16-23, yearly 12/29-1/3, first 3d.");
    }

    /// <summary>The window that contains the time, or else the next one. A "first" rule always returns its only window.</summary>
    /// <param name="firstDay">Needed by "first" rules only.</param>
    public DateWindow WindowAt(DateTime time, DateTime firstDay = default)
    {
        if (IsPerAccount)
            return new DateWindow(firstDay.Date, firstDay.Date.AddDays(_accountDays));
        if (_cycle == Cycle.None)
            return DateWindow.Unbounded;

        var earliest = WindowAt(time, _ranges[0]);
        foreach (var range in _ranges.AsSpan(1))
        {
            var window = WindowAt(time, range);
            if (window.Start < earliest.Start)
                earliest = window;
        }
        return earliest;
    }

    public override string ToString() => _text;

    private DateWindow WindowAt(DateTime time, (Day First, Day Last) range)
    {
        var wraps = (range.Last.Month, range.Last.Index).CompareTo((range.First.Month, range.First.Index)) < 0;
        var afterLast = range.Last with { Index = range.Last.Index + 1 };

        // Start one cycle back, because a range that wraps may still be running.
        for (var cycle = -1; ; cycle++)
        {
            var window = new DateWindow(DateOf(range.First, time, cycle), DateOf(afterLast, time, wraps ? cycle + 1 : cycle));
            if (window.Start < window.End && time < window.End)
                return window;
        }
    }

    /// <summary>The date of a day, some cycles after the given time's. A day past a month's end becomes the next 1st.</summary>
    private DateTime DateOf(Day day, DateTime time, int cycles)
    {
        if (_cycle == Cycle.Weekly)
            return time.Date.AddDays(7 * cycles + day.Index - (int)time.DayOfWeek);
        var months = _cycle == Cycle.Monthly ? cycles : 12 * cycles + day.Month - (time.Month - 1);
        var first = time.Date.AddDays(1 - time.Day).AddMonths(months);
        return first.AddDays(Math.Min(day.Index, DateTime.DaysInMonth(first.Year, first.Month)));
    }

    /// <summary>A zero-based day of the week or month. The month, also zero-based, is used by yearly rules only.</summary>
    private readonly record struct Day(int Month, int Index);
}
