namespace Orvane.Rooms;

internal static class PropertyTable
{
    /// <summary>Adds or overwrites the changed entries and keeps all others.</summary>
    public static void Merge(this Dictionary<string, object?> table, Dictionary<string, object?> changes)
    {
        if (table == changes)
            return;
        foreach (var (key, value) in changes)
            table[key] = value;
    }
}
