namespace Tessel;

public static class WWWUtil
{
    public static string CreateQuery(IEnumerable<KeyValuePair<string, string>> values) =>
        string.Join('&', values.Select(pair => $"{Uri.EscapeDataString(pair.Key)}={Uri.EscapeDataString(pair.Value)}"));

    public static string ConnectUrlAndQuery(string url, string query) => query.Length == 0 ? url : $"{url}?{query}";

    /// <summary>200 for a reply without an error text; of the others "404" and "500" are told apart, the rest is 503.</summary>
    public static int GetHttpStatusCode(WebReply reply) =>
        reply.Error.Length == 0 ? 200
        : reply.Error.StartsWith("404", StringComparison.Ordinal) ? 404
        : reply.Error.StartsWith("500", StringComparison.Ordinal) ? 500
        : 503;
}
