using System.Globalization;

namespace Orvane;

/// <summary>How numbers and times are written for players.</summary>
public static partial class UIHelper
{
    /// <summary>Minutes and seconds, with hundredths when asked for.</summary>
    /// <param name="isEmptyIfZero">Writes dashes for no time at all.</param>
    public static string TimeFormat(float seconds, bool isMilliSecond, bool isZeroPadding, bool isEmptyIfZero)
    {
        if (seconds == 0 && isEmptyIfZero)
            return "--:--:--";
        var time = TimeSpan.FromMilliseconds(Math.Max(0, (long)(seconds * 1000d)));
        var minutes = ((int)time.TotalMinutes).ToString(isZeroPadding ? "D2" : "D1", CultureInfo.InvariantCulture);
        return isMilliSecond ? $"{minutes}:{time.Seconds:D2}:{time.Milliseconds / 10:D2}" : $"{minutes}:{time.Seconds:D2}";
    }
}
