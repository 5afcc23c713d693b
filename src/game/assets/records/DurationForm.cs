namespace Orvane.Assets;

/// <summary>A record that holds from one moment to another, both excluded. One that names none always holds.</summary>
public abstract class DurationForm : Form
{
    /// <summary>The date-time's binary form: ticks with the kind in the top two bits.</summary>
    protected long startDate;

    /// <inheritdoc cref="startDate"/>
    protected long endDate = DateTime.MaxValue.ToBinary();

    public DateTime StartDate => DateTime.FromBinary(startDate);
    public DateTime EndDate => DateTime.FromBinary(endDate);

    public bool InDuration(DateTime day) => StartDate < day && day < EndDate;

    /// <summary>The earlier of the day and the next moment at which the record begins or ends.</summary>
    public DateTime GetNearInDuration(DateTime day)
    {
        var now = ServerTime.Now;
        if (EndDate < now)
            return day;
        var next = now < StartDate ? StartDate : EndDate;
        return day < next ? day : next;
    }
}
