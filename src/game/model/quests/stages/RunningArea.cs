/*
 * Describes a level of the running quest with its star rewards and best-time reward. BattleReward
 * pays them only once the area's chapters are all complete, judging by the lowest star count among
 * them and by the sum of their best times.
 */
using Orvane.Assets;

namespace Orvane.Stages;

/// <summary>One level of the running quest, a time trial.</summary>
public class RunningArea : Area
{
    private readonly int _lv;

    /// <summary>Indexed by the player's previous star count.</summary>
    public readonly RunningReward[] RunningRewards = [];
    public readonly RunningBestTimeReward runningBestTimeReward = new();

    public int Lv => _lv;
    /// <summary>
    /// Five levels share a background, and the fourth serves all levels from 16 up. Level 7 gives 6
    /// / 5 + 1 = 2.
    /// </summary>
    public override int AreaSelectBgNo => Math.Clamp((_lv - 1) / 5 + 1, 1, 4);
    public virtual string PanelPrefabName => "RunningChapterPanelPrefab";

    public void AddRewardsToRequest()
    {
        foreach (var reward in RunningRewards)
            ContentManager.AddAssetToRequest(reward.type, reward.rewardId, Asset.DependencyMode.WithChild);
        // A clearTime of 0 can never be met, so such a reward needs no assets.
        if (runningBestTimeReward is { clearTime: > 0 } best)
            ContentManager.AddAssetToRequest(best.type, best.rewardId, Asset.DependencyMode.WithChild);
    }

    public sealed class RunningReward
    {
        /// <summary>
        /// Used for the present's text; the position in RunningRewards decides what is granted.
        /// Going from 1 star to 3 pays the entries at index 1 and 2.
        /// </summary>
        public readonly int starCount;
        public readonly ResourceType type;
        [ResourceId(nameof(type), nameof(rewardValue))]
        public readonly int rewardId;
        public readonly int rewardValue;
    }

    public sealed class RunningBestTimeReward
    {
        public readonly float clearTime;
        public readonly ResourceType type;
        [ResourceId(nameof(type), nameof(rewardValue))]
        public readonly int rewardId;
        public readonly int rewardValue;
    }
}

/// <summary>
/// The world's areas must be in level order from 1 without gaps, since CanChallengeLastBoss reads
/// index Lv - 2: level 6 checks index 4, which is level 5. Level 1 has no predecessor and yields
/// false.
/// </summary>
public sealed class RunningExtraArea : RunningArea
{
    public readonly SpriteContainer extraTitle = new();
    private readonly EnemySpecContainer _lastBoss = new();

    public EnemySpecForm? LastBoss => _lastBoss.Form;
    public int LastBossId => _lastBoss.Id;
    public override string PanelPrefabName => "RunningExtraPanelPrefab";

    /// <summary>Whether the level before this one is complete.</summary>
    public bool CanChallengeLastBoss => World?.Areas.ElementAtOrDefault(Lv - 2)?.IsComplete() == true;
}
