using Orvane.Calendar;

namespace Orvane.Server;

/// <summary>A calendar window in the form sent to clients: Unix seconds, both bounds included, and 0 for an open bound.</summary>
/// <param name="BeganAt">Also identifies the window, for progress that restarts with each one; see <see cref="IsSame"/>.</param>
/// <param name="IsOpen">Whether the window is running, as opposed to upcoming or over.</param>
internal readonly record struct Period(long BeganAt, long EndedAt, bool IsOpen)
{
    /// <summary>Windows begin at the players' own midnight, and time zones are up to this far apart.</summary>
    public static readonly TimeSpan ZoneSpread = TimeSpan.FromHours(26);

    /// <summary>Whether two starts can be that of one window, seen from two time zones.</summary>
    public static bool IsSame(long beganAt, long other) => Math.Abs(beganAt - other) <= ZoneSpread.TotalSeconds;

    /// <summary>The window of the rule that is running at the given time, or else the next one.</summary>
    public static Period Of(Recurrence when, DateTimeOffset now, DateTimeOffset firstDay, TimeZoneInfo zone)
    {
        var localNow = ToLocal(now);
        var window = when.WindowAt(localNow, ToLocal(firstDay));
        return window == DateWindow.Unbounded
            ? new Period(0, 0, IsOpen: true)
            : new Period(ToUnixTime(window.Start), ToUnixTime(window.End) - 1, window.Contains(localNow));

        DateTime ToLocal(DateTimeOffset time) => TimeZoneInfo.ConvertTime(time, zone).DateTime;

        long ToUnixTime(DateTime local) => new DateTimeOffset(local, zone.GetUtcOffset(local)).ToUnixTimeSeconds();
    }
}
