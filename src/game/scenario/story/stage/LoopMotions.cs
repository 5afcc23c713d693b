/*
 * Derives a table of looping motions from the enum's member names, so renaming such a member also
 * changes the motion it plays.
 */
using System.Collections.Frozen;
using System.Text.Json;

namespace Orvane.Stories;

public static class LoopMotions
{
    /// <summary>
    /// Cut off before the conversion: MagicCastLoop becomes MagicCast, then "magic_cast".
    /// </summary>
    private const string Suffix = "Loop";

    /// <summary>The motion of each looping instruction: "magic_cast" for MagicCastLoop.</summary>
    public static FrozenDictionary<MotionEventType, string> Names { get; } = Enum.GetValues<MotionEventType>()
        .Where(type => type.ToString().EndsWith(Suffix, StringComparison.Ordinal))
        .ToFrozenDictionary(type => type, type => JsonNamingPolicy.SnakeCaseLower.ConvertName(type.ToString()[..^Suffix.Length]));
}
