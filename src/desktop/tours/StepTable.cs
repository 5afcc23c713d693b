/*
 * Finds the method for a line of a tour, converts the remaining words to its parameters and runs
 * it. Run looks the line up in Steps, then Bind assigns the words and Parse converts them. All
 * this happens before a game is started, so a malformed line fails at once. A step that takes the
 * Tour runs directly, while others run inside the player's game.
 */
using System.Globalization;
using System.Numerics;
using System.Reflection;
using Orvane.Engine;

namespace Orvane.Desktop;

/// <summary>All methods marked with <see cref="StepAttribute"/>, and how a line is matched to one.</summary>
internal static class StepTable
{
    /// <summary>
    /// Longest first, because Run takes the first match: "wait for" must be tried before "wait".
    /// </summary>
    private static readonly (StepAttribute Step, MethodInfo Method)[] Steps =
    [
        .. from type in typeof(StepTable).Assembly.GetTypes()
           from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
           from step in method.GetCustomAttributes<StepAttribute>()
           orderby step.Words.Length descending
           select (step, method),
    ];

    public static IEnumerable<int> Run(Tour tour, Word[] line)
    {
        // The quoting is compared too, so a quoted word is never part of a step's name. Without a
        // match, Find returns a pair of nulls.
        var (step, method) = Array.Find(Steps, entry =>
            line.Take(entry.Step.Words.Length).SequenceEqual(entry.Step.Words.Select(word => new Word(word, IsQuoted: false))));
        if (method is null)
            throw new TourException($"There is no step \"{line[0].Text}\".");

        var parameters = method.GetParameters();
        var arguments = Bind(step, parameters[1..], line[step.Words.Length..]);
        if (parameters[0].ParameterType == typeof(Tour))
            return Invoke(method, [tour, .. arguments]);

        var player = tour.Player;
        if (!player.IsStarted)
            player.Start();
        // The step itself begins only after the settling frames have run out. IsTimed is read
        // before it is reset, so it spares just one step the settling.
        var settling = step.Settles && !player.IsTimed ? player.Settle() : [];
        player.IsTimed = false;
        return player.InGame(settling.Concat(Invoke(method, [player, .. arguments])));
    }

    /// <summary>
    /// As an iterator, this calls the method only when the first frame is requested. A method that
    /// returns nothing yields no frames.
    /// </summary>
    private static IEnumerable<int> Invoke(MethodInfo method, object?[] arguments)
    {
        foreach (var frame in method.Invoke(null, BindingFlags.DoNotWrapExceptions, null, arguments, null) as IEnumerable<int> ?? [])
            yield return frame;
    }

    /// <summary>A string or a string array in the last place takes all remaining words.</summary>
    private static object?[] Bind(StepAttribute step, ParameterInfo[] parameters, Word[] words)
    {
        var last = parameters.LastOrDefault()?.ParameterType;
        // A string array may stay empty, so it requires no word.
        var required = parameters.Count(parameter => !parameter.IsOptional && parameter.ParameterType != typeof(string[]));
        if (words.Length < required || words.Length > parameters.Length && last != typeof(string) && last != typeof(string[]))
        {
            var names = parameters.Select(parameter => parameter.Name!.ToUpperInvariant());
            throw new TourException($"Expected: {string.Join(' ', step.Words.Concat(names))}");
        }
        // For an int and a string, the words "3 hello world" give 3 and "hello world". The joined
        // word keeps the quoting of its first part, and a missing optional word gives the default.
        return [.. parameters.Select((parameter, i) =>
            parameter.ParameterType == typeof(string[]) ? words.Skip(i).Select(word => word.Text).ToArray()
            : i >= words.Length ? parameter.DefaultValue
            : i < parameters.Length - 1 ? Parse(words[i], parameter.ParameterType)
            : Parse(words[i] with { Text = string.Join(' ', words[i..].Select(word => word.Text)) }, parameter.ParameterType))];
    }

    private static object Parse(Word word, Type type)
    {
        var text = word.Text.Replace("\\n", "\n", StringComparison.Ordinal);
        // A text that does not fit its type falls through to null and is reported below.
        object? value = type == typeof(string) ? text
            : type == typeof(Target) ? new Target(text, IsText: word.IsQuoted)
            : type == typeof(int) && int.TryParse(text, CultureInfo.InvariantCulture, out var whole) ? whole
            : type == typeof(double) && double.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number
            : type == typeof(Vector2) && Values.TryNumbers(text, 2, out var point) ? new Vector2(point[0], point[1])
            : type.IsEnum && Enum.TryParse(type, text, ignoreCase: true, out var choice) ? choice
            : null;
        return value ?? throw new TourException($"\"{text}\" is not a valid {type.Name}.");
    }
}
