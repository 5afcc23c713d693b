namespace Orvane.Server;

internal sealed class FriendEndpoints : Endpoints
{
    private const int MaxHelpers = 10;

    [Path("/follows/find")]
    public object Find()
    {
        var friends = new Friends(Batch);
        return new { followings = friends.Followed, followers = friends.Followers };
    }

    [Path("/follows/follow")]
    public void Follow(string followingId)
    {
        if (followingId == Player.User.Id || Store.Load(followingId) is not { } other)
            throw new Refusal(Refusal.NotAllowed);
        var friends = new Friends(Batch);
        var others = Store.ChosenBy(Player.User.Id).Count(id => id != followingId);
        if (others >= Records.Find<RankForm>(Player.User.Rank)?.MaxFollowings)
            throw new Refusal("これ以上フォローできません");
        if (!friends.HasRoomForFollower(other, Player))
            throw new Refusal("このプレイヤーのフォロワーはいっぱいです");
        Store.Follow(Player.User.Id, followingId);
        if (Neighbours.Contains(followingId) && friends.HasRoomForFollower(Player, other))
            Store.Follow(followingId, Player.User.Id);

        if (!Store.FollowersOf(Player.User.Id).Contains(followingId))
            return;
        new Invitations(Batch, Player).Count(other);
        if (Neighbours.Contains(followingId))
            return;
        new Invitations(Batch, other).Count(Player);
        Store.Save(other);
    }

    [Path("/follows/unfollow")]
    public void Unfollow(string followingId) => Store.Unfollow(Player.User.Id, followingId);

    [Path("/follows/reject")]
    public void Reject(string followingId) => Store.Unfollow(followingId, Player.User.Id);

    /// <summary>Lists followed players first, then the neighbours nearest in rank.</summary>
    [Path("/helpers/find")]
    public object FindHelpers()
    {
        var friends = new Friends(Batch);
        var neighbours = Store.Neighbours().OrderBy(neighbour => Math.Abs(neighbour.User.Rank - Player.User.Rank));
        var users = friends.Followed.Concat(neighbours.Select(friends.Describe)).DistinctBy(friend => friend.Id);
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

    [Path("/invites/find")]
    public object FindInvites() => new
    {
        maxInvitesCount = Records.All<InvitationGift>().Count(),
        invitesCount = Player.InvitedIds.Count,
        invitedUserId = Player.InvitedIds.LastOrDefault(""),
    };

    /// <summary>
    /// Makes the player and the author of an invitation link follow each other. Anyone can find a player's code, so the author's follow
    /// takes none of the places for players that the author chooses.
    /// </summary>
    [Path("/invites/accept")]
    public object AcceptInvitation(string code)
    {
        if (Store.FindByCode(code) is not { User: var inviter } other || inviter.Id == Player.User.Id)
            return new { result = "unknown", name = "" };
        if (Store.FollowedBy(inviter.Id).Contains(Player.User.Id) && Store.FollowedBy(Player.User.Id).Contains(inviter.Id))
            return new { result = "already", name = inviter.Name };
        if (!new Friends(Batch).HasRoomForFollower(Player, other))
            throw new Refusal("これ以上フォローできません");
        Store.Follow(inviter.Id, Player.User.Id, isInvited: true);
        Follow(inviter.Id);
        return new { result = "success", name = inviter.Name };
    }
}
