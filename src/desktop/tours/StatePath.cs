/*
 * Walks from a root object along a path by reflection, one segment at a time. Read sends a bracket
 * to Select and a word to Member, and once a value is null the rest of the path is skipped. Select
 * calls Matches and Read for a list's items, so a condition's left side can itself be a path.
 */
using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Text.RegularExpressions;

namespace Orvane.Desktop;

/// <summary>
/// Reads a value out of an object graph by a path such as <c>parties[party_id=7].level</c>. Member names ignore case and underscores.
/// </summary>
internal static partial class StatePath
{
    /// <summary>
    /// DeclaredOnly, because Member climbs the base types itself. That way it also reaches their
    /// private members, which reflection on the derived type does not return.
    /// </summary>
    private const BindingFlags Members = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>The value as text: "null" if it is absent, and a list's items joined by commas.</summary>
    public static string Read(object? root, string path) => Format(Segment().Matches(path).Aggregate(root, (value, segment) =>
        value is null ? null
        : segment.Groups["selector"].Success ? Select(value, segment.Groups["selector"].Value)
        : Member(value, segment.Value)));

    /// <summary>Whether a value equals the expected text, or satisfies a comparison such as "&gt; 5" or "!= null".</summary>
    public static bool Matches(string actual, string expected)
    {
        // The space is required: "> 5" compares numbers, while ">5" is compared as text.
        if (expected.Split(' ', 2) is not [("<" or "<=" or ">" or ">=" or "!=") and var comparison, var operand])
            return actual.Equals(expected, StringComparison.OrdinalIgnoreCase);
        if (comparison == "!=")
            return !Matches(actual, operand);
        // Equal numbers satisfy only the two-character operators. For "7 >= 5", 7 < 5 is false and
        // so is the test for "<", so they agree and the result is true. Text that is not a number
        // fails.
        return double.TryParse(actual, CultureInfo.InvariantCulture, out var left)
            && double.TryParse(operand, CultureInfo.InvariantCulture, out var right)
            && (left == right ? comparison.Length == 2 : left < right == (comparison[0] == '<'));
    }

    private static object? Member(object value, string name)
    {
        // Starts at the most derived type, so its members win over hidden ones.
        for (var type = value.GetType(); type is not null; type = type.BaseType)
        {
            if (Array.Find(type.GetProperties(Members), member => IsNamed(member, name)) is { } property)
                return property.GetValue(value);
            if (Array.Find(type.GetFields(Members), member => IsNamed(member, name)) is { } field)
                return field.GetValue(value);
        }
        // Reached only if no member has that name, as for arrays.
        if (name == "count" && value is IEnumerable items)
            return items.Cast<object>().Count();
        var known = value.GetType().GetMembers().Where(member => member is PropertyInfo or FieldInfo).Select(member => member.Name);
        throw new TourException($"{value.GetType().Name} has no \"{name}\", only: {string.Join(", ", known)}");
    }

    /// <summary>A selector is a dictionary's key, a list's index, or conditions "a=1,b=2" on the list's items.</summary>
    private static object? Select(object value, string selector)
    {
        // Keys are compared as text, so an enum key is given by name.
        if (value is IDictionary map)
            return map.Keys.Cast<object>().FirstOrDefault(key => Matches(Format(key), selector)) is { } found ? map[found] : null;
        var items = (value as IEnumerable ?? (IEnumerable)Member(value, "belongings")!).Cast<object?>();
        // A plain number is a position, and one out of range gives null.
        if (int.TryParse(selector, CultureInfo.InvariantCulture, out var index))
            return items.ElementAtOrDefault(index);
        var conditions = selector.Split(',').Select(condition => condition.Split('=', 2)).ToArray();
        return items.FirstOrDefault(item => conditions.All(condition => Matches(Read(item, condition[0]), condition[^1])));
    }

    /// <summary>
    /// "party_id" finds PartyId as well as _partyId.
    /// </summary>
    private static bool IsNamed(MemberInfo member, string name) =>
        member.Name.Replace("_", "", StringComparison.Ordinal)
            .Equals(name.Replace("_", "", StringComparison.Ordinal), StringComparison.OrdinalIgnoreCase);

    /// <summary>
    /// Text comes before IEnumerable, since a string is also a sequence of characters.
    /// </summary>
    private static string Format(object? value) => value switch
    {
        null => "null",
        string text => text,
        IEnumerable items => string.Join(',', items.Cast<object?>().Select(Format)),
        _ => Convert.ToString(value, CultureInfo.InvariantCulture)!,
    };

    /// <summary>
    /// The dots match neither alternative and are skipped.
    /// </summary>
    [GeneratedRegex(@"\[(?<selector>[^\]]*)\]|\w+")]
    private static partial Regex Segment();
}
