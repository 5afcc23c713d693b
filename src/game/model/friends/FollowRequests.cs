/*
 * Reads both follow lists in one request and changes a follow relation by posting the other
 * player's id. FriendRefresh copies the two parsed arrays into the followed players and followers
 * of GameData. The three changing requests differ only in the action word they hand to their base
 * class.
 */
using Orvane.Nets;

namespace Orvane.Follows;

public sealed class FindRequest : Request<FindResponse>
{
    public override string Path => "/follows/find.mpac";
}

public sealed class FindResponse : Response
{
    public Friend[] FollowingArray { get; private set; } = [];
    public Friend[] FollowersArray { get; private set; } = [];

    public override void Parse(Dictionary<string, object?> reply)
    {
        FollowingArray = [.. reply.Maps("followings").Select(data => new Friend(data))];
        FollowersArray = [.. reply.Maps("followers").Select(data => new Friend(data))];
    }
}

/// <summary>Base class for requests that change the follow relation with another player.</summary>
public abstract class FollowingRequest(string action, string userId) : Request
{
    /// <summary>
    /// The action is the last part of the path, so "unfollow" gives /follows/unfollow.mpac.
    /// </summary>
    public sealed override string Path => $"/follows/{action}.mpac";
    public sealed override Method Method => Method.Post;
    /// <summary>
    /// The key is the same for each action, even for "reject", where the id belongs to a follower.
    /// </summary>
    public sealed override Dictionary<string, object> CreateParameters() => new() { ["following_id"] = userId };
}

public sealed class FollowRequest(string userId) : FollowingRequest("follow", userId);

public sealed class UnfollowRequest(string userId) : FollowingRequest("unfollow", userId);

/// <summary>Removes a follower.</summary>
public sealed class RejectRequest(string userId) : FollowingRequest("reject", userId);
