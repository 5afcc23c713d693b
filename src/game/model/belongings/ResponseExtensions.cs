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
}
