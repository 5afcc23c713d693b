namespace Orvane.AreaSelects;

/// <summary>Shows which reward a running campaign raises, and counts down to its end.</summary>
public sealed class TimeBonus : Component
{
    private readonly Picture _bonusIcon = null!;
    private readonly Text _countDownText = null!;

    /// <summary>For coins, treasures and slates, in the order of <see cref="TimeCampaignType"/>.</summary>
    private readonly Sprite[] _iconSprites = null!;

    private TimeCampaign _campaign = null!;
    private double _nextUpdate;

    /// <summary>Hides the widget unless the campaign is running.</summary>
    public void Initialize(TimeCampaign? campaign)
    {
        Object.ActiveSelf = campaign is { Enabled: true };
        if (campaign is null)
            return;
        _campaign = campaign;
        _bonusIcon.Sprite = _iconSprites.ElementAtOrDefault(campaign.type - TimeCampaignType.CoinReward) ?? _bonusIcon.Sprite;
    }

    protected override void OnFrame()
    {
        if (Time.Real < _nextUpdate)
            return;
        _nextUpdate = Time.Real + 1;
        _countDownText.Content = $"あと{UIHelper.CountDown(_campaign.EndedTime)}";
        Object.ActiveSelf = _campaign.Enabled;
    }
}
