using Orvane.Nets;

namespace Orvane;

public enum TimeCampaignType
{
    None = 0,
    ApHalf = 1,
    PowerUpCoinHalf = 2,
    CoinReward = 3,
    TreasureReward = 4,
    SlateReward = 5,
}

/// <summary>A period during which a cost is reduced or a reward is increased.</summary>
public sealed class TimeCampaign : TimeWindow
{
    public int id;
    public TimeCampaignType type;

    public TimeCampaign() { }

    public TimeCampaign(Dictionary<string, object?> data)
        : base(data)
    {
        id = data.Int("id");
        type = (TimeCampaignType)data.Int("type_id");
    }
}
