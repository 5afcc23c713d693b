using System.Diagnostics.CodeAnalysis;

namespace Orvane.Collections;

/// <summary>Sets that may be missing, in the manner of <see cref="DictionaryUtility"/>.</summary>
public static class HashSetUtility
{
    public static HashSet<T> Empty<T>() => Zero<T>.Set;

    /// <summary>True when the value is new.</summary>
    public static bool Add<T>([NotNull] ref HashSet<T>? set, T value) => (set ??= []).Add(value);

    public static bool Remove<T>(ref HashSet<T>? set, T value) => set?.Remove(value) == true;

    public static void Clear<T>(ref HashSet<T>? set)
    {
        if (set == Empty<T>())
            set = null;
        else
            set?.Clear();
    }

    private static class Zero<T>
    {
        public static readonly HashSet<T> Set = [];
    }
}
