using System.Globalization;
using System.Text.RegularExpressions;

namespace Orvane;

/// <summary>Parses version numbers out of the operating system's description.</summary>
public static partial class SystemUtil
{
    /// <summary>For example "7.1.2"; null when the description contains no number.</summary>
    public static string? SystemVersion => VersionOf(SystemInfo.OperatingSystem);

    public static int[]? SplitSystemVersions => Split(SystemVersion);

    /// <summary>0 when the description contains no API level, as on a desktop.</summary>
    public static int AndroidAPILevel => LevelOf(SystemInfo.OperatingSystem);

    public static string? VersionOf(string system) => Version().Match(system) is { Success: true } match ? match.Value : null;

    public static int[]? Split(string? version) =>
        version is null ? null : [.. version.Split('.').Select(number => int.Parse(number, CultureInfo.InvariantCulture))];

    public static int LevelOf(string system) =>
        Level().Match(system) is { Success: true } match ? int.Parse(match.ValueSpan[4..], CultureInfo.InvariantCulture) : 0;

    [GeneratedRegex(@"\b\d+(\.\d+)*\b")]
    private static partial Regex Version();

    [GeneratedRegex(@"API-\d+")]
    private static partial Regex Level();
}
