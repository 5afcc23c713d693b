/*
 * Checks following, invitations, helpers and invitation pages through requests to a test server.
 * The fixture's Device decides which player is acting: SignUp switches to a new player, and a test
 * returns to an earlier one by restoring the Device it saved. Follow and Invitations therefore
 * speak for whoever is current at that moment. Some tests also read or change the stored players
 * directly, to set up a state or to confirm what the requests left behind.
 */
namespace Orvane.Tests;

public sealed class FriendTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance of the class for each test, so no players or follows carry over
    /// between tests.
    /// </summary>
    private readonly ServerFixture _fixture = new(records: ServerFixture.Content);

    [Fact]
    public void Only_the_first_five_different_mutual_follows_count_as_invitations()
    {
        _fixture.Clear([.. Enumerable.Range(1, 15)]);
        // Following, unfollowing and following the same neighbour again must leave the count at
        // one, so a repeated follow earns nothing.
        Follow("neighbour-1");
        _fixture.Get("/follows/unfollow", new { following_id = "neighbour-1" });
        Follow("neighbour-1");
        Assert.Equal(1, Invitations());

        // Six more neighbours make seven different ones, yet the count stops at five.
        for (var i = 2; i <= 7; i++)
            Follow($"neighbour-{i}");
        Assert.Equal(5, Invitations());
        // One gift belongs to each counted invitation, in this order. A gift for a sixth would
        // push the 3 out of the last five.
        Assert.Equal([3, 300, 1, 5, 1], _fixture.Player.Presents.TakeLast(5).Select(present => present.Amount));
    }

    [Fact]
    public void An_invitation_counts_for_both_players_once_the_follow_is_mutual()
    {
        var first = _fixture.Device;
        _fixture.SignUp();
        Follow(_fixture.Server.Players[0].User.Id);
        // The second player is acting here. A follow in one direction does not count yet.
        Assert.Equal(0, Invitations());

        _fixture.Device = first;
        Follow(_fixture.Server.Players[1].User.Id);
        Assert.All(_fixture.Server.Players, player => Assert.Single(player.InvitedIds));
    }

    [Fact]
    public void Strangers_who_accept_an_invitation_take_no_place_among_the_players_that_its_author_follows()
    {
        // The device and code are saved first, because each sign-up below makes the new guest the
        // current player.
        var author = _fixture.Device;
        var code = _fixture.Player.User.Code;
        for (var i = 0; i < 21; i++)
        {
            _fixture.SignUp();
            Assert.Equal("success", _fixture.Get("/invites/accept", new { code }).GetProperty("result").GetString());
        }
        _fixture.Device = author;
        Follow("neighbour-1");
        // The count covers only the neighbour that the author followed, while the list below also
        // holds the 21 guests: 1 + 21 = 22 entries, 21 of them marked as invited.
        Assert.Equal(1, _fixture.Get("/users/find").GetProperty("user").GetProperty("follows_count").GetInt32());
        var followed = _fixture.Get("/follows/find").GetProperty("followings").EnumerateArray();
        Assert.Equal((22, 21), (followed.Count(), followed.Count(friend => friend.GetProperty("invited").GetBoolean())));
    }

    [Fact]
    public void A_guest_who_unfollows_the_author_of_the_invitation_leaves_their_list_too()
    {
        // Both values belong to the author and must be read before the guest signs up.
        var (author, user) = (_fixture.Device, _fixture.Player.User);
        _fixture.SignUp();
        _fixture.Get("/invites/accept", new { code = user.Code });
        _fixture.Get("/follows/unfollow", new { following_id = user.Id });
        _fixture.Device = author;
        Assert.Equal(0, _fixture.Get("/follows/find").GetProperty("followings").GetArrayLength());
    }

    [Fact]
    public void Players_who_helped_today_give_way_to_others()
    {
        // Takes whichever helper the server offers first, marks it as having helped at the current
        // server time, and asks again.
        var first = Helpers()[0];
        _fixture.Change(player => player.HelpedAt[first] = _fixture.Clock.Now.ToUnixTimeSeconds());
        Assert.DoesNotContain(first, Helpers());

        string[] Helpers() =>
            [.. _fixture.Get("/helpers/find").GetProperty("users").EnumerateArray().Select(user => user.GetProperty("id").GetString()!)];
    }

    [Fact]
    public void Invitation_gifts_wait_for_the_end_of_the_first_world()
    {
        _fixture.Clear([.. Enumerable.Range(1, 13)]);
        Follow("neighbour-1");
        Follow("neighbour-2");
        // Pairs a chapter with the presents expected after winning it. Chapter 14 releases
        // nothing, chapter 15 releases the gifts for both earlier follows, and winning 15 again
        // must not pay them twice.
        foreach (var (chapter, gifts) in new[] { (14, 0), (15, 2), (15, 2) })
        {
            _fixture.Change(player => player.FightingChapter = chapter);
            _fixture.Get("/battles/result", BattleTests.Result(chapter: chapter));
            Assert.Equal(gifts, _fixture.Player.Presents.Count);
        }
        // Once chapter 15 is won, a new invitation pays at once. The list then holds exactly the
        // first three gifts.
        Follow("neighbour-3");
        Assert.Equal([3, 300, 1], _fixture.Player.Presents.Select(present => present.Amount));
    }

    [Fact]
    public void Invitation_links_lead_to_pages_only_for_existing_codes()
    {
        var code = _fixture.Player.User.Code;
        Follow("neighbour-3");
        Assert.Contains(code, _fixture.Server.Get($"/v/{code}"));
        // The page reports one completed invitation, matching the single neighbour followed above.
        Assert.Contains("成立 1人", _fixture.Server.Get($"/r/{code}"));
        Assert.Null(_fixture.Server.Get("/v/0"));
    }

    [Fact]
    public void A_player_whose_follower_list_is_full_is_found_but_cannot_be_followed()
    {
        // Uses its own server, whose rank record allows just one follower, so a single follow
        // fills the list.
        using var fixture = new ServerFixture(records: new Records()
            .Add("RankForm", GrowthTests.List("""{"id": 1, "_maxStamina": 20, "_maxFollowings": 5, "_maxFollowers": 1}""")));
        var popular = fixture.Player.User;
        fixture.SignUp();
        Assert.True(IsFollowable());
        fixture.Get("/follows/follow", new { following_id = popular.Id });

        // A third player still gets a search result for the code, but marked as not followable,
        // and a direct follow request is refused as well.
        fixture.SignUp();
        Assert.False(IsFollowable());
        fixture.Refuses("/follows/follow", new { following_id = popular.Id });

        bool IsFollowable() =>
            fixture.Get("/users/search", new { code = popular.Code }).GetProperty("user").GetProperty("followable").GetBoolean();
    }

    public void Dispose() => _fixture.Dispose();

    private void Follow(string id) => _fixture.Get("/follows/follow", new { following_id = id });

    private int Invitations() => _fixture.Get("/invites/find").GetProperty("invites_count").GetInt32();
}
