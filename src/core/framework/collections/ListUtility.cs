using System.Diagnostics.CodeAnalysis;

namespace Orvane.Collections;

/// <summary>Helpers that treat a null list as empty, like <see cref="DictionaryUtility"/>, and random selection.</summary>
public static class ListUtility
{
    public static List<T> Empty<T>() => EmptyCache<T>.List;

    public static List<T> EmptyIfNull<T>(List<T>? list) => list ?? Empty<T>();

    public static void Add<T>([NotNull] ref List<T>? list, T value) => (list ??= []).Add(value);

    public static bool Remove<T>(ref List<T>? list, T value) => list?.Remove(value) == true;

    public static void Clear<T>(ref List<T>? list)
    {
        if (list == Empty<T>())
            list = null;
        else
            list?.Clear();
    }

    public static int GetCount<T>(List<T>? list) => list?.Count ?? 0;

    public static int Sum<T>(List<T>? list, Func<T, int> value) => list?.Sum(value) ?? 0;

    public static void Shuffle<T>(List<T> list) => RandomUtil.Shuffle(ref list);

    /// <summary>Picks an element uniformly at random. Lists with fewer than two elements consume no random number.</summary>
    public static T? Choice<T>(IReadOnlyList<T>? list) => list switch
    {
        null or [] => default,
        [var only] => only,
        _ => list[Game.Current.Random.Next(list.Count)],
    };

    public static List<TNew> Cast<TOrg, TNew>(List<TOrg> list) => [.. list.Cast<TNew>()];

    private static class EmptyCache<T>
    {
        public static readonly List<T> List = [];
    }
}
