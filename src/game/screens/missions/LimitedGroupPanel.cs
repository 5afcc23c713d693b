/*
 * Builds the heading of a group from one of its missions: title, last day and, if asked for, a
 * home banner. Create instantiates the template and calls Set.
 */
using Orvane.Homes;

namespace Orvane.MissionSelects;

/// <summary>The heading of a group of limited missions, and the parent of their panels.</summary>
public sealed class LimitedGroupPanel : Component
{
    private readonly Text _groupTitle = null!;
    private readonly Text _endText = null!;
    private readonly GameObject _bannerRoot = null!;
    private HomeBannerPanel? _bannerPanel;

    public static LimitedGroupPanel Create(Template template, LimitedMission mission, GameObject parent, bool showsBanner)
    {
        var panel = template.Instantiate(parent).Get<LimitedGroupPanel>()!;
        panel.Set(mission, showsBanner);
        return panel;
    }

    public void Set(LimitedMission mission, bool showsBanner)
    {
        _groupTitle.Content = mission.GroupTitle;
        _endText.Content = $"{mission.EndedTime.Month}月{mission.EndedTime.Day}日まで";
        // A banner that is still alive is kept, so a repeated Set renews the texts without adding
        // a second banner.
        if (!showsBanner || _bannerPanel.IsAlive() || mission.Banner is not { } banner)
            return;
        _bannerRoot.ActiveSelf = true;
        _bannerPanel = HomeBannerPanel.Create(banner, _bannerRoot, panel => panel.Form.OnPress());
        _bannerPanel.HideDaysLeft();
    }
}
