using Orvane.Nets;

namespace Orvane.Users;

/// <summary>The player's profile as stored on the server.</summary>
public sealed class UserResponse : Response
{
    public string Id { get; set; } = "";
    public string Name { get; set; } = "";
    public string Code { get; set; } = "";
    public int NormalCoin { get; set; }
    public int DuvereCoin { get; set; }
    public int PricedCoin { get; set; }
    public int Medal { get; set; }
    public int ShipId { get; set; }
    public int LeaderPartyId { get; set; }
    public DateTime DailyMissionChangedAt { get; set; }
    public int DailyMissionDay { get; set; }
    public DateTime DailyHelpedChangedAt { get; set; }
    public int DailyHelpedCoin { get; set; }
    public bool PresentChecked { get; set; }
    public bool InformationChecked { get; set; }
    public DateTime LoginBonusUpdatedAt { get; set; }
    public int FollowsCount { get; set; }
    public int FollowersCount { get; set; }
    public GameStatus GameStatus { get; set; }
    public DateTime CreatedAt { get; set; }
    public Dictionary<int, int> Scenarios { get; set; } = [];
    public Dictionary<int, int> Stories { get; set; } = [];
    public StaminaResponse Stamina { get; } = new();
    public RankResponse Rank { get; } = new();

    public override void Parse(Dictionary<string, object?> reply)
    {
        Id = reply.Text("id");
        Name = reply.Text("name");
        Code = reply.Text("code");
        NormalCoin = reply.Int("normal_coin");
        DuvereCoin = reply.Int("duvere_coin");
        PricedCoin = reply.Int("priced_coin");
        Medal = reply.Int("medal");
        ShipId = reply.Int("ship_id");
        LeaderPartyId = reply.Int("leader_party_id");
        DailyMissionChangedAt = reply.Time("daily_mission_changed_at");
        DailyMissionDay = reply.Int("daily_mission_day");
        DailyHelpedChangedAt = reply.Time("daily_helped_changed_at");
        DailyHelpedCoin = reply.Int("daily_helped_coin");
        PresentChecked = reply.Flag("present_checked");
        InformationChecked = reply.Flag("information_checked");
        LoginBonusUpdatedAt = reply.Time("login_bonus_updated_at");
        FollowsCount = reply.Int("follows_count");
        FollowersCount = reply.Int("followers_count");
        GameStatus = (GameStatus)reply.Int("game_status");
        CreatedAt = reply.Time("created_at");
        Scenarios = reply.IntMap("scenarios");
        Stories = reply.IntMap("stories");
        Stamina.Parse(reply);
        Rank.Parse(reply);
    }
}

public sealed class StaminaResponse : Response
{
    public int Stamina { get; set; }
    public DateTime StaminaUpdatedAt { get; set; }
    public int MaxStamina { get; set; }

    public override void Parse(Dictionary<string, object?> reply)
    {
        Stamina = reply.Int("stamina");
        StaminaUpdatedAt = reply.Time("stamina_updated_at");
        MaxStamina = reply.Int("max_stamina");
    }
}

public sealed class RankResponse : Response
{
    public int Rank { get; set; }
    public int Exp { get; set; }

    public override void Parse(Dictionary<string, object?> reply)
    {
        Rank = reply.Int("rank");
        Exp = reply.Int("exp");
    }
}
