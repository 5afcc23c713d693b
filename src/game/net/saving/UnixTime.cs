using System.Globalization;

namespace Orvane;

/// <summary>Between the seconds that the wire counts and the dates of the game, which are in the player's time zone.</summary>
public static class UnixTime
{
    public static readonly DateTime Epoch = DateTime.UnixEpoch;

    public static long Now => FromDateTime(Game.Current.Time.Date);

    public static DateTime FromUnixTime(long seconds) => Epoch.AddSeconds(seconds).ToLocalTime();

    public static DateTime FromUnixTime(string seconds) => FromUnixTime(long.Parse(seconds, CultureInfo.InvariantCulture));

    /// <summary>Whole seconds; a fraction is dropped towards zero.</summary>
    public static long FromDateTime(DateTime date) => (date.ToUniversalTime() - Epoch).Ticks / TimeSpan.TicksPerSecond;

    /// <summary>Whether the date stands for none: never set, or the 0 of the wire.</summary>
    public static bool IsDefault(DateTime date) => date == default || date == Epoch.ToLocalTime();
}
