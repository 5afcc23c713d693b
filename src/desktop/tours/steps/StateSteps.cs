/*
 * Compares values in three places, the server's record, the client's memory and the saved bytes,
 * with what a tour expects. StatePath turns each path into text and decides whether that text
 * matches. FindRecord chooses the object that a client or saved path starts from. Failures list
 * the latest requests, since these often show why the sides differ.
 */
using System.Reflection;
using Orvane.Apps;

namespace Orvane.Desktop;

/// <summary>Steps that check the player's data on the server, in memory and on disk. Paths are read by <see cref="StatePath"/>.</summary>
internal static class StateSteps
{
    [Step("expect server", Settles = true)]
    private static void ExpectServer(TourPlayer player, string path, string value) =>
        Check(player, $"On the server {path}", StatePath.Read(player.OnServer, path), value);

    [Step("expect client", Settles = true)]
    private static void ExpectClient(TourPlayer player, string path, string value)
    {
        var (record, rest) = FindRecord(path);
        Check(player, $"In memory {path}", StatePath.Read(record, rest), value);
    }

    [Step("expect saved", Settles = true)]
    private static void ExpectSaved(TourPlayer player, string path, string value)
    {
        var (record, rest) = FindRecord(path);
        // The record in memory supplies the key under which its saved copy is looked up. Without
        // saved bytes the path is read from null.
        var saved = PrefUtil.GetBytes(StatePath.Read(record, "key")) is { } data ? SerializeUtil.Deserialize(data) : null;
        Check(player, $"On disk {path}", StatePath.Read(saved, rest), value);
    }

    /// <summary>
    /// Counts all entries in player.Requests whose path is exactly equal, and compares the number
    /// as text, so three requests give "3".
    /// </summary>
    [Step("expect sent", Settles = true)]
    private static void ExpectSent(TourPlayer player, string path, string count) =>
        Check(player, $"The number of requests to {path}", $"{player.Requests.Count(request => request.Path == path)}", count);

    /// <summary>Sends the requests that are still pooled, then compares the client's data with the server's.</summary>
    [Step("expect synced", Settles = true)]
    private static IEnumerable<int> ExpectSynced(TourPlayer player)
    {
        // The order matters: comparing before the pooled requests are sent and the client is idle
        // would report changes that are still on their way.
        Net.Instance.Request(Net.RequestingLevel.Should);
        foreach (var frame in WaitSteps.WaitIdle(player))
            yield return frame;
        CompareWithServer(player);
    }

    public static void CompareWithServer(TourPlayer player)
    {
        // The list pattern matches only when there is at least one difference.
        if (PlayerComparison.Differences(GameData.Instance, player.OnServer, player.Tour.Date) is [_, ..] differences)
            throw new TourException($"Client and server differ:\n  {string.Join("\n  ", differences)}\n{LastRequests(player)}");
    }

    [Step("let server", Settles = true)]
    private static void LetServer(TourPlayer player, string variable, string path) =>
        player.Tour.Variables[variable] = StatePath.Read(player.OnServer, path);

    /// <summary>A path starts with the name of a saved-record type, or is relative to <see cref="GameData"/>.</summary>
    private static (SaveData Record, string Path) FindRecord(string path)
    {
        var name = path.Split('.')[0];
        // FlattenHierarchy is needed to find a static Instance property that is inherited from a
        // base class.
        var instance = GameFactory.Types.FirstOrDefault(type => type.Name == name && type.IsSubclassOf(typeof(SaveData)))
            ?.GetProperty(nameof(GameData.Instance), BindingFlags.Static | BindingFlags.Public | BindingFlags.FlattenHierarchy);
        // The rest keeps its leading dot: "Name.a.b" leaves ".a.b" when Name is a record type. If
        // no such type or property is found, the whole path is read from GameData.
        return instance is null ? (GameData.Instance, path) : ((SaveData)instance.GetValue(null)!, path[name.Length..]);
    }

    private static void Check(TourPlayer player, string subject, string actual, string expected)
    {
        if (!StatePath.Matches(actual, expected))
            throw new TourException($"{subject} is {actual}, expected {expected}. {LastRequests(player)}");
    }

    private static string LastRequests(TourPlayer player) =>
        "Last requests: " + string.Join(", ", player.Requests.TakeLast(6).Select(request => $"{request.Path} {request.Outcome}"));
}
