/*
 * Creates a banner panel from a prefab, fills it once from the form and passes presses to the
 * callback given at creation. The days left are not updated afterwards, so home builds its panels
 * anew when the day changes.
 */
namespace Orvane.Homes;

/// <summary>One banner: a picture with a title and the days left.</summary>
public sealed class HomeBannerPanel : Component
{
    private readonly Picture _bannerImage = null!;
    private readonly Text _title = null!;
    private readonly Text _daysLeft = null!;
    private Action<HomeBannerPanel> _onPress = null!;

    public BannerForm Form { get; private set; } = null!;

    public static HomeBannerPanel Create(BannerForm form, GameObject parent, Action<HomeBannerPanel> onPress)
    {
        var panel = GlobalAssets.GetAsset<Template>("HomeBannerPrefab")!.Instantiate(parent).Get<HomeBannerPanel>()!;
        panel.Set(form, onPress);
        return panel;
    }

    /// <summary>For a place that names the deadline itself.</summary>
    public void HideDaysLeft() => _daysLeft.Object.ActiveSelf = false;

    private void Set(BannerForm form, Action<HomeBannerPanel> onPress)
    {
        (Form, _onPress) = (form, onPress);
        _title.Content = form.displayName;
        var end = form.TargetEndDate;
        // Part days round up, so 36 hours left show as 2 days. No deadline shows nothing.
        _daysLeft.Content = end == DateTime.MaxValue ? "" : $"あと{Math.Ceiling(ServerTime.Until(end).TotalDays)}日";
        // If the form has no picture asset, the current sprite stays.
        _bannerImage.Sprite = form.banner.Asset ?? _bannerImage.Sprite;
    }

    private void OnPressPanel() => _onPress(this);
}
