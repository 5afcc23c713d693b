namespace Orvane.Server;

/// <summary>Describes other players from the requesting player's point of view.</summary>
internal sealed class Friends(Batch batch)
{
    private readonly HashSet<string> _followed = [.. batch.Store.FollowedBy(batch.Player.User.Id)];
    private readonly HashSet<string> _chosen = [.. batch.Store.ChosenBy(batch.Player.User.Id)];
    private readonly HashSet<string> _followers = [.. batch.Store.FollowersOf(batch.Player.User.Id)];

    public IEnumerable<Friend> Followed => Describe(_followed);
    public IEnumerable<Friend> Followers => Describe(_followers);

    public Friend Describe(Player other)
    {
        var user = other.User;
        return new Friend(user.Id, user.Name, user.Code, user.Rank)
        {
            MutualFollow = _followed.Contains(user.Id) && _followers.Contains(user.Id),
            Followable = !_followed.Contains(user.Id),
            Invited = _followed.Contains(user.Id) && !_chosen.Contains(user.Id),
            HelpedAt = LastHelpToday(user.Id),
            FollowsCount = batch.Store.FollowedBy(user.Id).Count,
            FollowersCount = batch.Store.FollowersOf(user.Id).Count,
            LastLoginAt = Neighbours.Contains(user.Id) ? LastSeen(other) : other.LastLoginAt,
            Party = other.OwnedUnit(user.LeaderPartyId),
        };
    }

    /// <summary>
    /// A search result is not followable while its follower list is full. Other lists ignore that, because the client prices a
    /// helper by the same flag.
    /// </summary>
    public Friend DescribeFound(Player other)
    {
        var friend = Describe(other);
        return friend with { Followable = friend.Followable && HasRoomForFollower(other, batch.Player) };
    }

    /// <summary>Neighbours are shared by all players and have no limit.</summary>
    public bool HasRoomForFollower(Player followed, Player follower) =>
        Neighbours.Contains(followed.User.Id)
        || batch.Options.Records.Find<RankForm>(followed.User.Rank)?.MaxFollowers is not { } limit
        || batch.Store.FollowersOf(followed.User.Id).Count(id => id != follower.User.Id) < limit;

    private IEnumerable<Friend> Describe(IEnumerable<string> ids) => ids.Select(batch.Store.Load).OfType<Player>().Select(Describe);

    /// <summary>When this player last helped today, or 0. A helper can be used only once a day.</summary>
    private long LastHelpToday(string id) => batch.Player.HelpedAt.TryGetValue(id, out var at) && batch.IsToday(at) ? at : 0;

    /// <summary>A simulated recent login time for a neighbour.</summary>
    private long LastSeen(Player neighbour) => batch.Now.AddHours(-neighbour.User.Rank).ToUnixTimeSeconds();
}

internal sealed record Friend(string Id, string Name, string Code, int Rank)
{
    public bool MutualFollow { get; init; }
    public bool Followable { get; init; }

    /// <summary>The player follows this one only because this one has accepted an invitation. Such a follow takes no place.</summary>
    public bool Invited { get; init; }
    public long HelpedAt { get; init; }
    public int FollowsCount { get; init; }
    public int FollowersCount { get; init; }
    public long LastLoginAt { get; init; }
    public required Unit Party { get; init; }
}
