using System.Globalization;
using Orvane.Calendar;

namespace Orvane.Tests;

public sealed class RecurrenceTests
{
    /// <summary>2026-04-01 is a Wednesday. The end is the midnight after the last day.</summary>
    [Theory]
    [InlineData("weekly Wed", "2026-04-01 00:00", "2026-04-01", "2026-04-02")]
    [InlineData("weekly Wed", "2026-04-02 00:00", "2026-04-08", "2026-04-09")]
    [InlineData("weekly Sat-Mon", "2026-04-06 23:59", "2026-04-04", "2026-04-07")]
    [InlineData("weekly Sat-Mon", "2026-04-07 12:00", "2026-04-11", "2026-04-14")]
    [InlineData("monthly 1-8|16-23", "2026-04-09 12:00", "2026-04-16", "2026-04-24")]
    [InlineData("monthly 1-8|16-23", "2026-12-24 12:00", "2027-01-01", "2027-01-09")]
    [InlineData("monthly 1-31", "2026-04-30 12:00", "2026-04-01", "2026-05-01")]
    [InlineData("monthly 24-31", "2027-02-28 12:00", "2027-02-24", "2027-03-01")]
    [InlineData("monthly 30-31", "2027-02-10 12:00", "2027-03-30", "2027-04-01")]
    [InlineData("monthly 28-2", "2026-05-02 12:00", "2026-04-28", "2026-05-03")]
    [InlineData("yearly 12/29-1/3", "2027-01-03 12:00", "2026-12-29", "2027-01-04")]
    [InlineData("yearly 2/1-2/29", "2027-02-01 12:00", "2027-02-01", "2027-03-01")]
    [InlineData("yearly 2/29", "2028-03-01 12:00", "2032-02-29", "2032-03-01")]
    [InlineData("first 3d", "2026-05-01 12:00", "2026-04-01", "2026-04-04")]
    public void The_window_is_the_running_one_or_else_the_next(string rule, string time, string start, string end) => Assert.Equal(
        new DateWindow(Date(start), Date(end)),
        Recurrence.Parse(rule).WindowAt(Date(time), firstDay: Date("2026-04-01 21:00")));

    [Theory]
    [InlineData("")]
    [InlineData("daily 1")]
    [InlineData("weekly Monday")]
    [InlineData("monthly 0-5")]
    [InlineData("monthly 1-2-3")]
    [InlineData("monthly 1|")]
    [InlineData("yearly 2/30")]
    [InlineData("first 3")]
    public void A_malformed_rule_is_rejected(string rule) => Assert.Throws<FormatException>(() => Recurrence.Parse(rule));

    private static DateTime Date(string text) => DateTime.Parse(text, CultureInfo.InvariantCulture);
}
