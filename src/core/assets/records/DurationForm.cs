using Orvane.Calendar;

namespace Orvane.Assets;

/// <summary>
/// A record that is active between two moments, both exclusive: either fixed dates or the windows of a calendar rule. With neither
/// it is always active.
/// </summary>
public abstract class DurationForm : Form
{
    /// <summary>In the format of <see cref="DateTime.ToBinary"/>.</summary>
    protected long startDate;

    /// <inheritdoc cref="startDate"/>
    protected long endDate = DateTime.MaxValue.ToBinary();

    /// <summary>A rule in the syntax of <see cref="Recurrence"/>. It replaces the fixed dates.</summary>
    public readonly string when = "";

    [NotSaved]
    private Recurrence? _recurrence;

    /// <summary>With a calendar rule, the start of the running window or else of the next one.</summary>
    public DateTime StartDate => WindowAt(ServerTime.Now).Start;

    /// <summary>The end of the same window as <see cref="StartDate"/>.</summary>
    public DateTime EndDate => WindowAt(ServerTime.Now).End;

    public bool InDuration(DateTime day)
    {
        var (start, end) = WindowAt(day);
        return start < day && day < end;
    }

    /// <summary>Returns the record's next start or end, or <paramref name="day"/> if that is earlier.</summary>
    public DateTime GetNearInDuration(DateTime day)
    {
        var now = ServerTime.Now;
        var (start, end) = WindowAt(now);
        if (end < now)
            return day;
        var next = now <= start ? start : end;
        return day < next ? day : next;
    }

    private DateWindow WindowAt(DateTime time) => when.Length > 0
        ? (_recurrence ??= Recurrence.Parse(when)).WindowAt(time)
        : new DateWindow(DateTime.FromBinary(startDate), DateTime.FromBinary(endDate));
}
