namespace Tessel;

public static class UrlUtil
{
    /// <summary>Joins two URL segments with exactly one "/" between them.</summary>
    public static string Combine(string first, string second)
    {
        if (first.Length == 0)
            return second;
        return second.Length == 0 ? first : $"{first.TrimEnd('/', '\\')}/{second.TrimStart('/', '\\')}";
    }
}
