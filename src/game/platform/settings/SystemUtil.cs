using System.Globalization;
using System.Text.RegularExpressions;

namespace Orvane;

/// <summary>What the description of the operating system says in numbers.</summary>
public static partial class SystemUtil
{
    /// <summary>"7.1.2"; none when the description holds no number.</summary>
    public static string? SystemVersion => VersionOf(SystemInfo.OperatingSystem);

    public static int[]? SplitSystemVersions => Split(SystemVersion);

    /// <summary>0 on anything but a phone.</summary>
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
