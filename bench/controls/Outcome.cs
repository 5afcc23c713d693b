using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;

namespace Orvane.Bench;

/// <summary>Where a press has led: the screen in front, what client and server hold, and what was sent.</summary>
internal sealed partial record Outcome(string Screen, string[] Client, string[] Server, string[] Sent)
{
    public static Outcome Of(TourPlayer player, int requestsBefore)
    {
        var record = player.Tour.Server.Players.FirstOrDefault(one => one.User.Id == GameData.Instance.Player.Id);
        return new Outcome(
            Move.FrontName,
            [.. PlayerComparison.FactsOf(GameData.Instance)],
            [.. Flatten("", JsonSerializer.SerializeToNode(record))],
            [.. player.Requests.Skip(requestsBefore).Select(request => request.Path)]);
    }

    /// <summary>One line for each way in which the other outcome differs.</summary>
    public IEnumerable<string> DifferencesTo(Outcome other)
    {
        if (Screen != other.Screen)
            yield return $"leads to {other.Screen} instead of {Screen}";
        if (Difference(Client, other.Client) is { } client)
            yield return $"changes the client: {client}";
        if (Difference(Server, other.Server) is { } server)
            yield return $"changes the server: {server}";
        if (Difference(Sent, other.Sent) is { } sent)
            yield return $"sends {sent}";
    }

    /// <summary>The first entries that only one side has, or has more often.</summary>
    private static string? Difference(string[] expected, string[] actual)
    {
        var extra = actual.ToList();
        var missing = expected.Where(entry => !extra.Remove(entry)).ToList();
        return extra.Count + missing.Count == 0
            ? null
            : string.Join(", ", extra.Take(2).Concat(missing.Take(2).Select(entry => $"not {entry}")));
    }

    private static IEnumerable<string> Flatten(string path, JsonNode? node) => node switch
    {
        JsonObject record => record.Where(entry => !IsVolatile(entry.Key)).SelectMany(entry => Flatten($"{path}.{entry.Key}", entry.Value)),
        JsonArray list => list.Index().SelectMany(entry => Flatten($"{path}[{entry.Index}]", entry.Item)),
        _ => [$"{path.TrimStart('.')} {GeneratedId().Replace($"{node}", "ID")}"],
    };

    /// <summary>Times depend on the frame in which a request is sent.</summary>
    private static bool IsVolatile(string name) =>
        name.EndsWith("At", StringComparison.Ordinal) || name.EndsWith("Since", StringComparison.Ordinal);

    [GeneratedRegex("[0-9a-f]{8}-?([0-9a-f]{4}-?){3}[0-9a-f]{12}")]
    private static partial Regex GeneratedId();
}
