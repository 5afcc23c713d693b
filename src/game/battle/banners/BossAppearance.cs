/*
 * Announces one boss at a time with its name, level and icon over a flipbook animation. TryShow
 * fills in the texts, pauses the battle clock and starts WaitForEnd, which polls the animation and
 * then gives up the banner and the pause. Both use _showed, which turns further calls away until
 * that routine is done.
 */
using System.Globalization;

namespace Orvane.Battles;

/// <summary>The banner that announces a boss. It pauses the battle clock.</summary>
public sealed class BossAppearance : Component
{
    private const string PrefabAssetName = "effBossAppear.prefab";

    private readonly FlipbookAnimation _flipbookRoot = null!;
    private readonly Text _name = null!;
    private readonly Text _lv = null!;
    private readonly Picture _icon = null!;

    private bool _showed;

    /// <summary>Does nothing while another boss is being announced.</summary>
    public void TryShow(string name, int level, Sprite? icon)
    {
        if (_showed)
            return;
        _name.Content = name;
        _lv.Content = string.Create(CultureInfo.InvariantCulture, $"Lv.{level}");
        _icon.Sprite = icon;
        _showed = true;
        Object.ActiveSelf = true;
        var banner = GameObjectPool.Instantiate(PrefabAssetName, _flipbookRoot.Object);
        _flipbookRoot.Initialize(-1, 0);
        _flipbookRoot.Play("boss", loop: false, FlipbookAnimation.PlayAtOnce);
        Battle.Instance.BattleTime.Pause(PauseCause.BossBanner);
        Start(WaitForEnd(banner));
    }

    private IEnumerator<Wait> WaitForEnd(GameObject? banner)
    {
        // The check runs every 0.1 seconds, so the banner can stay slightly longer than its
        // animation. A null banner does not shorten the wait, because only the flipbook is asked.
        while (_flipbookRoot.IsPlay("boss"))
            yield return Wait.Seconds(0.1);
        if (banner is not null)
            GameObjectPool.Destroy(banner);
        _showed = false;
        Battle.Instance.ResumeClockUnlessOver(PauseCause.BossBanner);
        Object.ActiveSelf = false;
    }
}
