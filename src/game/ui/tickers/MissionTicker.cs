/*
 * Fades in a mission once its reward's icon has loaded or the wait for it has timed out. Show is a
 * coroutine: it requests the icon, waits, fills the widgets, readies the effect and turns the
 * object on. FeedIn then raises the alpha of the children's graphics, and the end of that tween
 * starts the effect.
 */
namespace Orvane.Commons;

/// <summary>Announces a completed mission and its reward.</summary>
public sealed class MissionTicker : Component
{
    private const double _feedInTime = 0.5;

    /// <summary>Seconds to wait for the reward's icon before showing the ticker without it.</summary>
    private const double IconTimeout = 5;

    private readonly Picture _icon = null!;
    private readonly Text _titleText = null!;
    private readonly Text _rewardText = null!;
    private readonly Picture _categoryImage = null!;

    /// <summary>In order: limited, quest, other, lab, unit.</summary>
    private readonly Sprite[] _categorySprites = null!;
    private readonly GameObject _effectRoot = null!;
    private readonly List<Graphic> targets = [];
    private GameObject? _effect;

    /// <summary>The mission shown last.</summary>
    public IMission? Mission { get; private set; }

    public void Hide() => Object.ActiveSelf = false;

    /// <summary>Finishes when the mission is visible.</summary>
    public IEnumerator<Wait> Show(IMission mission)
    {
        var isLoaded = false;
        ContentManager.AddAssetToRequest(mission.RewardResource, mission.RewardId, Asset.DependencyMode.None);
        Asset.Request(() => isLoaded = true, dontShowLoading: true);
        var end = Time.Real + IconTimeout;
        yield return Wait.Until(() => isLoaded || Time.Real >= end);

        Set(mission);
        // Must follow Set, because SetIcon decides whether the picture shows at all. The &= can
        // only turn it off: a reward without an icon stays hidden, and a timeout hides the picture
        // too.
        _icon.IsEnabled &= isLoaded;
        SetupEffect();
        Object.ActiveSelf = true;
        FeedIn();
    }

    private void Set(IMission mission)
    {
        Mission = mission;
        MissionHelper.SetIcon(_icon, mission);
        _titleText.Content = mission.DisplayName;
        MissionHelper.SetRewardText(_rewardText, mission.RewardResource, mission.RewardId, mission.RewardCount);
        _categoryImage.Sprite = _categorySprites[MissionHelper.GetCategorySpriteIndex(mission.MissionCategory)];
    }

    private void SetupEffect()
    {
        // Created at the first use and kept for later missions. It stays off until the fade ends.
        _effect ??= Asset.Load<Template>("MissionTips.prefab")!.Instantiate(_effectRoot);
        _effect.ActiveSelf = false;
    }

    private void FeedIn()
    {
        targets.Clear();
        // Takes direct children only, and skips those without a Graphic.
        targets.AddRange(Object.Children.Select(child => child.Get<Graphic>()).OfType<Graphic>());
        Tween.Value(this, 0, 1, _feedInTime, Ease.OutCirc, UpdateAlpha, end: StartEffect);
        // Makes the graphics transparent now, without relying on the tween's first step, so that
        // they do not flash at full alpha.
        UpdateAlpha(0);
    }

    private void UpdateAlpha(float value)
    {
        foreach (var target in targets)
            target.Color = target.Color.WithAlpha(value);
    }

    private void StartEffect() => _effect!.ActiveSelf = true;
}
