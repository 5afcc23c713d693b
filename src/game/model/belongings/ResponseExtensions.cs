using Orvane.Nets;

namespace Orvane.Belongings;

internal static class ResponseExtensions
{
    /// <summary>Parses the list that a response holds under a key.</summary>
    public static T[] ParseList<T>(this Dictionary<string, object?> reply, string key)
        where T : IParameterable, new() =>
        [.. reply.Maps(key).Select(data =>
        {
            var item = new T();
            item.Parse(data);
            return item;
        })];

    /// <summary>Parses a list whose entries are independent: a malformed entry is logged and skipped, and a null list is empty.</summary>
    public static T[] ParseValidEntries<T>(this Dictionary<string, object?> reply, string key, Func<Dictionary<string, object?>, T> parse)
    {
        var entries = new List<T>();
        foreach (var entry in reply[key] as List<object?> ?? [])
        {
            try
            {
                entries.Add(parse(entry as Dictionary<string, object?> ?? throw new FormatException("Expected an object.")));
            }
            catch (Exception error) when (error is FormatException or OverflowException or ArgumentOutOfRangeException)
            {
                Game.Current.Log.Warning($"Skipped an entry of \"{key}\": {error.Message}");
            }
        }
        return [.. entries];
    }
}
