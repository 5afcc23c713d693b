using Orvane.Nets;

namespace Orvane;

/// <summary>Another player and the unit they lend as a helper.</summary>
public sealed class Friend
{
    public string id = "";
    public string name = "";
    public string code = "";
    public int rank;
    public bool mutualFollow;

    /// <summary>True if the local player doesn't follow this player yet and is allowed to.</summary>
    public bool followable;

    /// <summary>The local player follows this player only because of an accepted invitation, which takes no place.</summary>
    public bool invited;
    public int followsCount;
    public int followersCount;

    /// <summary>When this player's unit was last used as a helper; the Unix epoch if never.</summary>
    public DateTime helpedAt;
    public DateTime lastLoginAt;
    public Party? Party;

    public Friend() { }

    public Friend(Dictionary<string, object?> data) => Parse(data);

    /// <summary>Whether using this helper pays coins, which it does once a day.</summary>
    public bool Rewardable => helpedAt.Date < ServerTime.Now.Date;

    public int CalcurateGainCoin => Consts.HelpCoins[followable ? HelpCoinType.UnFollow : HelpCoinType.Follow];

    public Dictionary<string, object> CreateParameter() =>
        new() { ["id"] = id, ["party_id"] = Party?.Id ?? 0, ["followable"] = followable };

    public void Parse(Dictionary<string, object?> data)
    {
        id = data.Text("id");
        name = User.CleanName(data.Text("name"));
        code = data.Text("code");
        rank = data.Int("rank");
        mutualFollow = data.Flag("mutual_follow");
        followable = data.Flag("followable");
        invited = data.GetValueOrDefault("invited") is true;
        helpedAt = data.Time("helped_at");
        followsCount = data.Int("follows_count");
        followersCount = data.Int("followers_count");
        lastLoginAt = data.Time("last_login_at");
        Party = new Party(data.Map("party"));
    }
}
