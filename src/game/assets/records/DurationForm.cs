namespace Orvane.Assets;

/// <summary>A record that holds from one moment to another, both excluded.</summary>
public abstract class DurationForm : Form
{
    /// <summary>The date-time's binary form: ticks with the kind in the top two bits.</summary>
    protected long startDate;

    /// <inheritdoc cref="startDate"/>
    protected long endDate;

    public DateTime StartDate => DateTime.FromBinary(startDate);
    public DateTime EndDate => DateTime.FromBinary(endDate);

    public bool InDuration(DateTime day) => StartDate < day && day < EndDate;
}
