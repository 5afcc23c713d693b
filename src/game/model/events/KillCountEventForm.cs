using Orvane.Assets;

namespace Orvane;

/// <summary>An event that counts defeated enemies, per player and for all players together, and pays rewards at thresholds.</summary>
public sealed class KillCountEventForm : DurationForm
{
    private readonly string _name = "";

    /// <summary>In ascending order of threshold within each <see cref="KillCountType"/>.</summary>
    public readonly KillCountEventReward[] Rewards = [];

    /// <summary>The guide's lines, in ascending order of <see cref="KillCountEventDrRezo.killCount"/>.</summary>
    public readonly KillCountEventDrRezo[] Nekos = [];
    private readonly SpriteContainers _ruleSprites = new();

    public string Name => _name;
    public Sprite?[] RuleSprites => _ruleSprites.Assets;
    public bool isEnable => InDuration(ServerTime.Now);

    /// <summary>The rewards of one type by threshold, in the order in which the thresholds first appear.</summary>
    public OrderedDictionary<int, List<KillCountEventReward>> FindReward(KillCountType countType) => new(
        Rewards.Where(reward => reward.countType == countType)
            .GroupBy(reward => reward.count, (count, rewards) => KeyValuePair.Create(count, rewards.ToList())));

    public void AddToAssetRequest()
    {
        foreach (var reward in Rewards)
            ContentManager.AddAssetToRequest(reward.type, reward.rewardId, Asset.DependencyMode.None);
        AddToRequest<KillCountEventForm>(id, Asset.DependencyMode.WithChild);
    }
}

public sealed class KillCountEventContainer : Container<KillCountEventForm>;
