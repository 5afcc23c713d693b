using System.Globalization;
using Orvane.Assets;
using Orvane.Calendar;

namespace Orvane.Commons;

/// <summary>The guide's idle lines. The balloon breaks each line at its midpoint.</summary>
public sealed class DrRezoMessages : DataAsset
{
    public readonly DrRezoMessage[] messages = [];
}

/// <summary>A line with an optional calendar rule or date range; without one it is always available.</summary>
public sealed class DrRezoMessage
{
    private const string Format = "yyyy/MM/dd HH:mm:ss";
    private static readonly DateTime FirstDay = new(2000, 1, 1, 0, 0, 0, DateTimeKind.Local);
    private static readonly DateTime LastDay = new(2050, 12, 31, 23, 59, 59, DateTimeKind.Local);

    public readonly string message = "";

    /// <summary>A rule in the syntax of <see cref="Recurrence"/>.</summary>
    public readonly string when = "always";
    public readonly string startDateTime = "";
    public readonly string endDateTime = "";

    [NotSaved]
    private bool _isReported;

    [NotSaved]
    private Recurrence? _recurrence;

    public DateTime StartDateTime => Read(startDateTime, FirstDay, whenInvalid: DateTime.MaxValue);
    public DateTime EndDateTime => Read(endDateTime, LastDay, whenInvalid: DateTime.MinValue);

    public bool IsValidAt(DateTime time) =>
        StartDateTime < time && time < EndDateTime && (_recurrence ??= Recurrence.Parse(when)).WindowAt(time).Contains(time);

    /// <summary>Parses a date. An invalid date makes the line unavailable.</summary>
    private DateTime Read(string text, DateTime whenEmpty, DateTime whenInvalid)
    {
        if (text.Length == 0)
            return whenEmpty;
        if (DateTime.TryParseExact(text, Format, CultureInfo.InvariantCulture, DateTimeStyles.AssumeLocal, out var date))
            return date;
        if (!_isReported)
            Game.Current.Log.Warning($"Invalid date \"{text}\"; the guide's line \"{message}\" is skipped.");
        _isReported = true;
        return whenInvalid;
    }
}
