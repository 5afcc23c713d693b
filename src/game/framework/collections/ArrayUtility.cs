namespace Orvane.Collections;

/// <summary>Arrays that may be missing; none counts as empty.</summary>
public static class ArrayUtility
{
    public static T[] Empty<T>() => [];

    public static T[] EmptyIfNull<T>(T[]? array) => array ?? [];

    public static T? Last<T>(T[]? array) => array is [.., var last] ? last : default;

    /// <inheritdoc cref="ListUtility.Choice"/>
    public static T? Choice<T>(T[]? array) => ListUtility.Choice(array);

    public static List<TNew> Cast<TOrg, TNew>(TOrg[] array) => [.. array.Cast<TNew>()];

    /// <summary>The texts of the values; for an enumeration the names of its members.</summary>
    public static string[] GetNames<T>(T[] values) => [.. values.Select(value => value?.ToString() ?? "")];
}
