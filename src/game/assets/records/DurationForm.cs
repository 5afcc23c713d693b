namespace Orvane.Assets;

/// <summary>A record that is active between two moments, both exclusive. Without dates it is always active.</summary>
public abstract class DurationForm : Form
{
    /// <summary>In the format of <see cref="DateTime.ToBinary"/>.</summary>
    protected long startDate;

    /// <inheritdoc cref="startDate"/>
    protected long endDate = DateTime.MaxValue.ToBinary();

    public DateTime StartDate => DateTime.FromBinary(startDate);
    public DateTime EndDate => DateTime.FromBinary(endDate);

    public bool InDuration(DateTime day) => StartDate < day && day < EndDate;

    /// <summary>Returns the record's next start or end, or <paramref name="day"/> if that is earlier.</summary>
    public DateTime GetNearInDuration(DateTime day)
    {
        var now = ServerTime.Now;
        if (EndDate < now)
            return day;
        var next = now < StartDate ? StartDate : EndDate;
        return day < next ? day : next;
    }
}
