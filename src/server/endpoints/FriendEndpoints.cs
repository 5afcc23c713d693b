namespace Orvane.Server;

internal sealed class FriendEndpoints : Endpoints
{
    private const int MostHelpers = 10;

    [Path("/follows/find")]
    public object Find()
    {
        var friends = new Friends(Batch);
        return new { followings = friends.Followed, followers = friends.Followers };
    }

    [Path("/follows/follow")]
    public void Follow(string followingId)
    {
        if (followingId == Player.User.Id || Store.Load(followingId) is null)
            throw new Refusal(Refusal.NotAllowed);
        Store.Follow(Player.User.Id, followingId);
    }

    [Path("/follows/unfollow")]
    public void Unfollow(string followingId) => Store.Unfollow(Player.User.Id, followingId);

    [Path("/follows/reject")]
    public void Reject(string followingId) => Store.Unfollow(followingId, Player.User.Id);

    /// <summary>Friends first, then neighbours.</summary>
    [Path("/helpers/find")]
    public object FindHelpers()
    {
        var friends = new Friends(Batch);
        var users = friends.Followed.Concat(Store.Neighbours().Select(friends.Describe)).DistinctBy(friend => friend.Id);
        return new { users = users.OrderBy(friend => friend.HelpedAt > 0).Take(MostHelpers) };
    }
}
