/*
 * Loads the players offered as helpers, and separately collects what the player's own unit has
 * earned. FriendRefresh stores the first reply in GameData. The second reply is only parsed into
 * two numbers here; Parse adds no coins to the player.
 */
using Orvane.Nets;

namespace Orvane.Helpers;

public sealed class FindRequest : Request<FindResponse>
{
    public override string Path => "/helpers/find.mpac";
}

public sealed class FindResponse : Response
{
    public Friend[] HelperFriends { get; private set; } = [];

    /// <summary>
    /// Repeated ids are kept here; FriendsBase.Set later keeps the first of each.
    /// </summary>
    public override void Parse(Dictionary<string, object?> reply) =>
        HelperFriends = [.. reply.Maps("users").Select(data => new Friend(data))];
}

/// <summary>Fetches the coins that the player's unit has earned as a helper.</summary>
public sealed class ReceiveRequest : Request<ReceiveResponse>
{
    public override string Path => "/helpers/receive.mpac";
    public override Method Method => Method.Post;
}

public sealed class ReceiveResponse : Response
{
    public int helperCount { get; private set; }
    public int helperCoin { get; private set; }

    public override void Parse(Dictionary<string, object?> reply)
    {
        helperCount = reply.Int("helped_count");
        helperCoin = reply.Int("helped_coin");
    }
}
