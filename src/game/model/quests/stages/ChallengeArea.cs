/*
 * Describes an area whose clears earn points, together with its rewards and bonus units. After a
 * win on the master's side, BattleReward compares the chapter's previous and current points with
 * Rewards and RepeatRewards, and sends a present for each threshold crossed. AddToRequest queues
 * the assets for both lists, while BossSelectAll works on the player's own progress, reached
 * through each chapter form.
 */
using Orvane.Assets;

namespace Orvane.Stages;

/// <summary>An area with repeatable boss battles that earn points.</summary>
public sealed class ChallengeArea : Area
{
    /// <summary>
    /// Must be sorted by rising point, because BattleReward stops at the first reward above the
    /// current total. With 100, 300, 200 and a total of 250, the reward at 200 would be missed.
    /// </summary>
    public readonly ChallengeReward[] Rewards = [];
    public readonly ChallengeRepeatReward[] RepeatRewards = [];
    public readonly SpriteContainer normalBossIcon = new();
    public readonly SpriteContainer rareBossIcon = new();
    public readonly SpriteContainer normalPopup = new();
    public readonly SpriteContainer rarePopup = new();
    public readonly SpriteContainer banner = new();
    public readonly CollaboReward[] CollaboRewards = [];
    public readonly SpriteContainer collaboRewardButtonImage = new();
    public readonly SpriteContainer collaboRewardBanner = new();
    private readonly SpriteContainers _ruleSprites = new();
    public readonly string battleBGM = "";
    public readonly string bossBGM = "";
    public readonly string collaboNoticeMessage = "";

    /// <summary>Units that earn more points here.</summary>
    private readonly PartyContainers _bonusParties = new();

    /// <summary>Older units that earn a smaller bonus.</summary>
    private readonly PartyContainers _exsistingBonusParties = new();

    public Sprite?[] RuleSprites => _ruleSprites.Assets;
    public PartyForm[] BonusParties => _bonusParties.Existing;
    public PartyForm[] ExsistingBonusParties => _exsistingBonusParties.Existing;
    public override int AreaSelectBgNo => 1;

    /// <summary>
    /// Matches by id in either list, so a true result does not tell which of the two bonuses
    /// applies.
    /// </summary>
    public bool IsBonusUnit(PartyForm unit) => _bonusParties.Ids.Contains(unit.id) || _exsistingBonusParties.Ids.Contains(unit.id);

    /// <summary>Requests the area's pictures and rewards.</summary>
    public void AddToRequest()
    {
        AddToRequest<StageForm>(id, Asset.DependencyMode.WithChild);
        foreach (var reward in Rewards)
            ContentManager.AddAssetToRequest(reward.type, reward.rewardId, Asset.DependencyMode.WithChild);
        foreach (var reward in RepeatRewards)
            ContentManager.AddAssetToRequest(reward.type, reward.rewardId, Asset.DependencyMode.WithChild);
    }

    /// <summary>Rolls the next boss of every unlocked chapter in the area.</summary>
    public void BossSelectAll()
    {
        // A chapter without player progress or challenge info is skipped.
        foreach (var chapter in Chapters)
            chapter.Belonging?.ChallengeInfo?.BossSelect();
    }
}

public sealed class ChallengeReward
{
    /// <summary>
    /// Given when the previous total is below this value and the current total has reached it, so a
    /// later clear does not pay it again.
    /// </summary>
    public readonly int point;
    public readonly ResourceType type;
    [ResourceId(nameof(type), nameof(rewardValue))]
    public readonly int rewardId;
    public readonly int rewardValue;
}

public sealed class ChallengeRepeatReward
{
    public readonly string title = "";
    public readonly int beginPoint;
    /// <summary>
    /// Divisor in GetNextPoint, whose result is above the current total when this is positive. With
    /// beginPoint 1000 and perPoint 500, totals of 0 and 1000 both give 1500, and 1500 gives 2000.
    /// A clear that goes from 1400 to 2100 therefore earns the reward twice. BattleReward grants
    /// nothing for a value of zero or less.
    /// </summary>
    public readonly int perPoint;
    public readonly ResourceType type;
    [ResourceId(nameof(type), nameof(rewardValue))]
    public readonly int rewardId;
    public readonly int rewardValue;

    /// <summary>The next point total at which the reward is given.</summary>
    public int GetNextPoint(int current) =>
        current < beginPoint ? beginPoint + perPoint : beginPoint + perPoint * ((current - beginPoint) / perPoint + 1);
}

/// <summary>A reward that is redeemed in a collaboration partner's app.</summary>
public sealed class CollaboReward
{
    public readonly int point;
    public readonly int rewardId;
    public readonly string rewardText = "";
    public readonly bool isRare;
    public readonly string iosUrlScheme = "";
    public readonly string iosStoreUrl = "";
    public readonly string androidPackageName = "";
    public readonly string androidUrlScheme = "";
    public readonly string androidStoreUrl = "";
    public readonly SpriteContainer rewardImage = new();
}
