/*
 * Turns a tour file into the flat list of steps that a tour plays in order. Each line is split
 * into words; an include is read recursively and a repeat copies steps already in the list, so
 * nothing nested is left to play. Every step keeps its own file and line number, which failure
 * messages quote.
 */
using System.Text.RegularExpressions;

namespace Orvane.Desktop;

/// <summary>A word of a tour line, without its quotation marks.</summary>
internal readonly record struct Word(string Text, bool IsQuoted);

/// <summary>One step of a tour and where it was written.</summary>
internal sealed record TourLine(string File, int Number, Word[] Words)
{
    public override string ToString() => $"{File}({Number})";
}

/// <summary>Reads a tour file into a flat list of steps, expanding <c>include</c> and <c>repeat</c>.</summary>
internal static partial class TourScript
{
    /// <summary>
    /// The first file has depth 0, so a chain of ten includes works and the eleventh fails.
    /// </summary>
    private const int MaxIncludeDepth = 10;

    public static List<TourLine> Read(string file) => Read(Path.GetFullPath(file), depth: 0);

    private static List<TourLine> Read(string file, int depth)
    {
        var steps = new List<TourLine>();
        // Each file has its own stack, so a repeat must end in the file where it began.
        var repeats = new Stack<(TourLine Line, int Start, int Count)>();
        foreach (var (index, text) in File.ReadAllLines(file).Index())
        {
            var line = new TourLine(file, index + 1, Split(text));
            switch (line.Words.Select(word => word.Text).ToArray())
            {
                case []:
                    break;
                case ["include", var name]:
                    var included = Path.GetFullPath(name, Path.GetDirectoryName(file)!);
                    if (!File.Exists(included) || depth == MaxIncludeDepth)
                        throw new TourException($"{line}: {included} does not exist, or includes itself.");
                    steps.AddRange(Read(included, depth + 1));
                    break;
                case ["repeat", var times] when int.TryParse(times, out var count) && count > 0:
                    repeats.Push((line, steps.Count, count));
                    break;
                case ["end"] when repeats.TryPop(out var repeat):
                    // The body is already in the list once, so "repeat 3" adds two copies. Inner
                    // repeats end first and are copied expanded.
                    steps.AddRange([.. Enumerable.Repeat(steps[repeat.Start..], repeat.Count - 1).SelectMany(body => body)]);
                    break;
                // An unmatched "end" or a repeat count below 1 also lands here, as an ordinary
                // step.
                default:
                    steps.Add(line);
                    break;
            }
        }
        return repeats.TryPop(out var open) ? throw new TourException($"{open.Line}: \"repeat\" has no \"end\".") : steps;
    }

    /// <summary>
    /// Only a word that starts with # begins a comment: a#b and "#1" in quotes are kept.
    /// </summary>
    public static Word[] Split(string line) =>
    [
        .. WordPattern().Matches(line).Select(match => match.Value).TakeWhile(word => word[0] != '#')
            .Select(word => new Word(word.Replace("\"", "", StringComparison.Ordinal), IsQuoted: word[0] == '"')),
    ];

    [GeneratedRegex("""("[^"]*"|[^ \t"])+""")]
    private static partial Regex WordPattern();
}
