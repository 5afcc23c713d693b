using Orvane.Stages;

namespace Orvane.Homes;

/// <summary>The banner of one advent quest, with the time that is left.</summary>
public sealed class AdventBannerContent : Component
{
    private const double FadeSeconds = 0.2;

    private readonly Picture _bannerImage = null!;
    private readonly Text _title = null!;
    private readonly Text _countDownText = null!;
    private AdventSchedule? _adventSchedule;
    private Action _onPress = null!;
    private double _nextUpdate;

    public void Set(World world, Action<World> onPress)
    {
        _onPress = () => onPress(world);
        _adventSchedule = AdventScheduleHelper.Find(world.Quest!.id);
        _title.Content = world.displayName;
        if (world.Areas is [AdventArea { Banner.Asset: { } banner }, ..])
            _bannerImage.Sprite = banner;
        SetCountDown();
    }

    public void FeedIn()
    {
        Object.ActiveSelf = true;
        UpdateAlpha(0);
        Tween.Value(this, 0, 1, FadeSeconds, Ease.OutCirc, UpdateAlpha, delay: FadeSeconds);
    }

    public void FeedOut() => Tween.Value(this, 1, 0, FadeSeconds, Ease.OutCirc, UpdateAlpha, end: () => Object.ActiveSelf = false);

    protected override void OnFrame()
    {
        if (Time.Real >= _nextUpdate)
            SetCountDown();
    }

    private void SetCountDown()
    {
        _nextUpdate = Time.Real + 1;
        if (_adventSchedule?.EndedTime > ServerTime.Now)
            _countDownText.Content = UIHelper.CountDown(_adventSchedule.EndedTime);
        else
            Object.ActiveSelf = false;
    }

    private void UpdateAlpha(float alpha) =>
        _bannerImage.Color = _title.Color = _countDownText.Color = Color.White.WithAlpha(alpha);

    private void OnPressPanel() => _onPress();
}
