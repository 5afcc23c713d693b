namespace Tessel;

public static class WWWUtil
{
    public static string CreateQuery(IEnumerable<KeyValuePair<string, string>> values) =>
        string.Join('&', values.Select(pair => $"{Uri.EscapeDataString(pair.Key)}={Uri.EscapeDataString(pair.Value)}"));

    public static string ConnectUrlAndQuery(string url, string query) => query.Length == 0 ? url : $"{url}?{query}";

    /// <summary>Derives a status from the error text: 200 if it is empty, 404 or 500 if it starts with that code, otherwise 503.</summary>
    public static int GetHttpStatusCode(WebReply reply) =>
        reply.Error.Length == 0 ? 200
        : reply.Error.StartsWith("404", StringComparison.Ordinal) ? 404
        : reply.Error.StartsWith("500", StringComparison.Ordinal) ? 500
        : 503;
}
