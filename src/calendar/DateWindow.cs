namespace Orvane.Calendar;

/// <summary>One occurrence of a <see cref="Recurrence"/>, in local time.</summary>
/// <param name="Start">Midnight at the start of the first day.</param>
/// <param name="End">Midnight after the last day.</param>
public readonly record struct DateWindow(DateTime Start, DateTime End)
{
    public static DateWindow Unbounded => new(DateTime.MinValue, DateTime.MaxValue);

    public bool Contains(DateTime time) => Start <= time && time < End;
}
