using System.Diagnostics.CodeAnalysis;

namespace Orvane.Collections;

/// <summary>Helpers that treat a null set as empty, like <see cref="DictionaryUtility"/>.</summary>
public static class HashSetUtility
{
    public static HashSet<T> Empty<T>() => EmptyCache<T>.Set;

    /// <summary>Returns true if the value was not yet in the set.</summary>
    public static bool Add<T>([NotNull] ref HashSet<T>? set, T value) => (set ??= []).Add(value);

    public static bool Remove<T>(ref HashSet<T>? set, T value) => set?.Remove(value) == true;

    public static void Clear<T>(ref HashSet<T>? set)
    {
        if (set == Empty<T>())
            set = null;
        else
            set?.Clear();
    }

    private static class EmptyCache<T>
    {
        public static readonly HashSet<T> Set = [];
    }
}
