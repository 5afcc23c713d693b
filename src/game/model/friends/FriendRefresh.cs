namespace Orvane;

public static class FriendRefresh
{
    /// <summary>Queues the requests that replace the lists of helpers, followed players and followers.</summary>
    public static void AddRequests() => Net.Instance
        .AddRequest(new Helpers.FindRequest(), reply => GameData.Instance.Helpers.Set(reply.HelperFriends))
        .AddRequest(new Follows.FindRequest(), reply =>
        {
            GameData.Instance.Followings.Set(reply.FollowingArray);
            GameData.Instance.Followers.Set(reply.FollowersArray);
        });
}
