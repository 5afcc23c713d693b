using Orvane.Stages;

namespace Orvane.RunningAreaSelects;

/// <summary>The button of the last boss, which opens once the level before it is cleared.</summary>
public sealed class RunningExtraPanel : RunningChapterPanel
{
    private readonly Picture _title = null!;
    private readonly Text _titleText = null!;
    private readonly GameObject _fbRoot = null!;
    private readonly RewardIcon _rewardIcon = null!;
    private readonly GameObject _lock = null!;
    private readonly Text _lockText = null!;

    protected override void Set()
    {
        base.Set();
        var extra = (RunningExtraArea)Area;
        var motion = extra.IsFullComplete() ? "cleared" : "idle";
        var reward = extra.RunningRewards[^1];
        _title.Sprite = extra.extraTitle.Asset;
        _titleText.Content = extra.displayName;
        EnemyHelper.CreateFlipbook(_fbRoot, extra.LastBoss, boss => boss.Play(motion, loop: true, times: 1));
        _rewardIcon.Set(reward.type, reward.rewardId, reward.rewardValue);
        Button.IsInteractable &= extra.CanChallengeLastBoss;
        _lock.ActiveSelf = !extra.CanChallengeLastBoss;
        _lockText.Content = $"Lv.{extra.Lv - 1}のあとで";
    }
}
