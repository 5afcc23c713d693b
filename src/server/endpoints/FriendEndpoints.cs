namespace Orvane.Server;

internal sealed class FriendEndpoints : Endpoints
{
    private const int MaxHelpers = 10;
    private const int MaxInvites = 5;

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
        var others = Store.FollowedBy(Player.User.Id).Count(id => id != followingId);
        if (others >= Records.Find<RankForm>(Player.User.Rank)?.MaxFollowings)
            throw new Refusal("これ以上フォローできません");
        Store.Follow(Player.User.Id, followingId);
        if (Neighbours.Contains(followingId))
            Store.Follow(followingId, Player.User.Id);
    }

    [Path("/follows/unfollow")]
    public void Unfollow(string followingId) => Store.Unfollow(Player.User.Id, followingId);

    [Path("/follows/reject")]
    public void Reject(string followingId) => Store.Unfollow(followingId, Player.User.Id);

    /// <summary>Lists followed players first, then neighbours.</summary>
    [Path("/helpers/find")]
    public object FindHelpers()
    {
        var friends = new Friends(Batch);
        var users = friends.Followed.Concat(Store.Neighbours().Select(friends.Describe)).DistinctBy(friend => friend.Id);
        return new { users = users.OrderBy(friend => friend.HelpedAt > 0).Take(MaxHelpers) };
    }

    /// <summary>
    /// Pays the coins earned by lending the leader cat since the last call. Each following neighbour borrows it once a day.
    /// </summary>
    [Path("/helpers/receive")]
    public object ReceiveHelpCoins()
    {
        if (!IsToday(Player.HelpedCoinAt))
        {
            var borrowed = Store.FollowersOf(Player.User.Id).Count(Neighbours.Contains);
            Player.HelpedCount += borrowed;
            Player.HelpedCoin += borrowed * BattleEndpoints.FriendHelpCoins;
            Player.HelpedCoinAt = Time;
        }
        var (count, coin) = (Player.HelpedCount, Player.HelpedCoin);
        (Player.HelpedCount, Player.HelpedCoin) = (0, 0);
        Player.AddDuvereCoin(coin);
        return new { helpedCount = count, helpedCoin = coin };
    }

    /// <summary>Always reports no invitations, because there is no web page for an invitation link to open.</summary>
    [Path("/invites/find")]
    public object FindInvites() => new { maxInvitesCount = MaxInvites, invitesCount = 0, invitedUserId = "" };
}
