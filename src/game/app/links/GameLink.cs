using System.Globalization;
using System.Net;
using System.Text.RegularExpressions;

namespace Orvane;

/// <summary>A link that opens the game at some place: one of the game's own scheme, or a room or invitation link of its server.</summary>
public abstract partial record GameLink
{
    public const string Scheme = "milfio";

    /// <summary>How much of a text is searched. Checking every address of a large copied file would take seconds.</summary>
    private const int MaxTextLength = 10_000;

    /// <summary>Finds the first link that the game understands in a text, which may be a whole pasted message.</summary>
    public static GameLink? Find(string text) =>
        Address().Matches(text[..Math.Min(text.Length, MaxTextLength)])
            .Select(match => Uri.TryCreate(match.Value, UriKind.Absolute, out var uri) ? Parse(uri) : null)
            .FirstOrDefault(link => link is not null);

    private static GameLink? Parse(Uri uri)
    {
        var path = uri.PathAndQuery;
        var kind = uri.Scheme == Scheme ? uri.Host : SharedKind().Match(path).Groups[1].Value;
        return kind switch
        {
            "join" when JoinPath().Match(path) is { Success: true, Groups: var groups }
                && int.TryParse(groups[1].Value, CultureInfo.InvariantCulture, out var chapterId)
                && int.TryParse(groups[3].Value, CultureInfo.InvariantCulture, out var size) =>
                new Join(chapterId, groups[2].Value, (RoomSizeType)size, groups[4].Value),
            "invites" when InvitesPath().Match(path) is { Success: true, Groups: var groups } =>
                new InvitationResult(groups[1].Value, WebUtility.UrlDecode(groups[2].Value)),
            "gift" when CodePath().Match(path) is { Success: true } match => new Gift(match.Groups[1].Value),
            "v" when uri.Scheme != Scheme && CodePath().Match(path, "/v".Length) is { Success: true } match =>
                new Invitation(match.Groups[1].Value),
            _ => null,
        };
    }

    [GeneratedRegex($@"(?:{Scheme}|https?)://\S+", RegexOptions.IgnoreCase)]
    private static partial Regex Address();

    [GeneratedRegex("^/(?:(?:line|twitter)/(?=join/)|(?=v/))(join|v)/")]
    private static partial Regex SharedKind();

    [GeneratedRegex(@"/([0-9]+)\?code=([a-zA-Z0-9]+)&size=([0-9]+)&mu=([0-9]+)")]
    private static partial Regex JoinPath();

    [GeneratedRegex(@"/([a-z]+)\?u=(.+)")]
    private static partial Regex InvitesPath();

    [GeneratedRegex("/([a-zA-Z0-9]+)")]
    private static partial Regex CodePath();

    /// <param name="MasterUserCode">The player code of the room's host.</param>
    public sealed record Join(int ChapterId, string RoomName, RoomSizeType RoomSizeType, string MasterUserCode) : GameLink;

    /// <summary>An invitation that the server has yet to accept.</summary>
    public sealed record Invitation(string PlayerCode) : GameLink;

    public sealed record InvitationResult(string Status, string Inviter) : GameLink;

    public sealed record Gift(string Code) : GameLink;
}
