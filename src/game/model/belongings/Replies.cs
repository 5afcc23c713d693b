using Orvane.Nets;

namespace Orvane.Belongings;

internal static class Replies
{
    /// <summary>Parses the list that a response holds under a key.</summary>
    public static T[] Parsed<T>(this Dictionary<string, object?> reply, string key)
        where T : IParameterable, new() =>
        [.. reply.Maps(key).Select(data =>
        {
            var thing = new T();
            thing.Parse(data);
            return thing;
        })];
}
