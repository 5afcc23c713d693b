/*
 * Fills one cell of a login sheet with its reward and day number, and lets the stamp be shown
 * separately.
 */
using System.Numerics;

namespace Orvane.LoginBonuses;

/// <summary>One day's cell on a login sheet.</summary>
public sealed class DailyBonus : Component
{
    private readonly Picture _icon = null!;
    private readonly Text _dayNum = null!;
    private readonly Text _countNum = null!;
    private readonly GameObject _stamp = null!;
    private readonly Sprite _todaySprite = null!;

    /// <summary>
    /// This is Position and not LocalPosition, the same kind of value that LoginBonusStampEffect
    /// assigns to its own object.
    /// </summary>
    public Vector3 IconPosition => _icon.Object.Position;

    public void Set(LoginBonus bonus, int index, bool isToday)
    {
        UIHelper.SetSprite(_icon, bonus.GetContent().icon);
        // The index counts from 0, so index 0 is labelled day 1.
        _dayNum.Content = $"{index + 1}日目";
        _countNum.Content = $"x{bonus.rewardCount}";
        if (isToday)
            Object.Get<Picture>()!.Sprite = _todaySprite;
    }

    public void SetStamp(bool isVisible) => _stamp.ActiveSelf = isVisible;
}
