using System.Globalization;

namespace Orvane;

/// <summary>Converts between Unix seconds on the wire and the game's dates, which are in the player's time zone.</summary>
public static class UnixTime
{
    public static readonly DateTime Epoch = DateTime.UnixEpoch;

    public static long Now => FromDateTime(Game.Current.Time.Date);

    public static DateTime FromUnixTime(long seconds) => Epoch.AddSeconds(seconds).ToLocalTime();

    public static DateTime FromUnixTime(string seconds) => FromUnixTime(long.Parse(seconds, CultureInfo.InvariantCulture));

    /// <summary>Converts to whole seconds, truncating towards zero.</summary>
    public static long FromDateTime(DateTime date) => (date.ToUniversalTime() - Epoch).Ticks / TimeSpan.TicksPerSecond;

    /// <summary>Whether the date means "not set": the default value, or Unix time 0.</summary>
    public static bool IsDefault(DateTime date) => date == default || date == Epoch.ToLocalTime();
}
