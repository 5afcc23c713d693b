namespace Orvane.Collections;

/// <summary>Helpers that treat a null array as empty.</summary>
public static class ArrayUtility
{
    public static T[] Empty<T>() => [];

    public static T[] EmptyIfNull<T>(T[]? array) => array ?? [];

    public static T? Last<T>(T[]? array) => array is [.., var last] ? last : default;

    /// <inheritdoc cref="ListUtility.Choice"/>
    public static T? Choice<T>(T[]? array) => ListUtility.Choice(array);

    public static List<TNew> Cast<TOrg, TNew>(TOrg[] array) => [.. array.Cast<TNew>()];

    /// <summary>Converts each value to a string; for an enum these are the member names.</summary>
    public static string[] GetNames<T>(T[] values) => [.. values.Select(value => value?.ToString() ?? "")];
}
