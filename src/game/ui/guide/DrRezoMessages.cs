using System.Globalization;
using Orvane.Assets;

namespace Orvane.Commons;

/// <summary>What the guide says when nobody asks him. The balloon breaks a line in its middle.</summary>
public sealed class DrRezoMessages : DataAsset
{
    public readonly DrRezoMessage[] messages = [];
}

/// <summary>A line, with the days on which it fits; without them it always does.</summary>
public sealed class DrRezoMessage
{
    private const string Format = "yyyy/MM/dd HH:mm:ss";
    private static readonly DateTime FirstDay = new(2000, 1, 1, 0, 0, 0, DateTimeKind.Local);
    private static readonly DateTime LastDay = new(2050, 12, 31, 23, 59, 59, DateTimeKind.Local);

    public readonly string message = "";
    public readonly string startDateTime = "";
    public readonly string endDateTime = "";

    [NotSaved]
    private bool _isReported;

    public DateTime StartDateTime => Read(startDateTime, FirstDay, unreadable: DateTime.MaxValue);
    public DateTime EndDateTime => Read(endDateTime, LastDay, unreadable: DateTime.MinValue);

    /// <summary>A date that nobody can read makes a line that never fits.</summary>
    private DateTime Read(string text, DateTime usual, DateTime unreadable)
    {
        if (text.Length == 0)
            return usual;
        if (DateTime.TryParseExact(text, Format, CultureInfo.InvariantCulture, DateTimeStyles.AssumeLocal, out var date))
            return date;
        if (!_isReported)
            Game.Current.Log.Warning($"\"{text}\" is no date; the guide never says \"{message}\".");
        _isReported = true;
        return unreadable;
    }
}
