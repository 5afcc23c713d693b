/*
 * Shows a single and a multi gacha side by side and starts the draw or the rates popup for them.
 * Set stores both offers, fills the shared banner and text, and hands each existing offer to
 * SetSingle or SetMulti, which subclasses can override. OnFrame then keeps the remaining time in
 * the message current. Button presses go through the base class's GachaConfirm, which ignores a
 * missing offer and the tutorial's gacha.
 */
using System.Globalization;
using System.Numerics;
using Offer = Orvane.Gacha;

namespace Orvane.Gachas;

/// <summary>The page of one set of diamond gachas: banner, message and up to two draw buttons.</summary>
public class NormalGachaPanel : GachaPanel
{
    /// <summary>
    /// Used when only one of the two buttons is shown.
    /// </summary>
    private static readonly Vector3 OnlyButtonPosition = new(0, -215, 0);

    protected readonly Text _gachaCost = null!;
    protected readonly Text _multiGachaCost = null!;
    protected readonly Text _multiGachaLabel = null!;
    protected readonly Button _singleGachaButton = null!;
    protected readonly Button _multiGachaButton = null!;

    private readonly Picture _banner = null!;
    private readonly Text _name = null!;
    private readonly Text _message = null!;
    private readonly Picture? _gachaCostIcon;
    private readonly Sprite? _ticketIcon;
    private readonly GameObject? _star3Badge;
    private readonly GameObject? _star4Badge;
    private readonly GameObject? _star5Badge;
    private readonly GameObject? _choiceCount;
    private readonly Text? _choiceCountText;

    private Offer? _singleGacha;
    private Offer? _multiGacha;
    /// <summary>
    /// In seconds of Time.Real. MessageUpdate sets it and OnFrame compares against it.
    /// </summary>
    private double _messageUpdatedTime;

    /// <summary>The record's message, with the remaining time and draws filled in.</summary>
    public static string GetMessage(Offer gacha)
    {
        var message = gacha.Form?.message ?? "";
        // Without an end date and with a negative RemainCount there is no limit to report, so the
        // text is returned as it stands.
        if (gacha.ExpireTime == DateTime.MaxValue && gacha.RemainCount < 0)
            return message;
        // Hours are the total, while minutes and seconds are the rest: 2 days, 3 hours and 5
        // minutes give 51 hours and 5 minutes. "$remain_hours" in the text then becomes "51".
        var left = ServerTime.Until(gacha.ExpireTime);
        (string Key, int Value)[] values =
            [("hours", (int)left.TotalHours), ("minutes", left.Minutes), ("seconds", left.Seconds), ("count", gacha.RemainCount)];
        return values.Aggregate(message, (text, entry) =>
            text.Replace($"$remain_{entry.Key}", entry.Value.ToString(CultureInfo.InvariantCulture), StringComparison.Ordinal));
    }

    /// <summary>Shows a set, of which at least one gacha must exist.</summary>
    public void Set(Offer? single, Offer? multi)
    {
        (_singleGacha, _multiGacha) = (single, multi);
        // At least one offer must be given, and its Form must not be null. If both exist, the
        // multi gacha supplies the banner and the name, while the message comes from the single
        // one.
        var form = (multi ?? single)!.Form!;
        _banner.Sprite = form.banner.Asset;
        _name.Content = form.name;
        // Must follow the assignment of the two offers, which it reads. It also restarts the
        // one-second interval.
        MessageUpdate();
        _singleGachaButton.Object.ActiveSelf = single is not null;
        _multiGachaButton.Object.ActiveSelf = multi is not null;
        if (single is null || multi is null)
            (single is null ? _multiGachaButton : _singleGachaButton).Object.LocalPosition = OnlyButtonPosition;
        if (single is not null)
            SetSingle(single);
        if (multi is not null)
            SetMulti(multi);
        // The whole page disappears when neither offer has a valid count, even though its contents
        // have been filled.
        Object.ActiveSelf = single is { ValidCount: true } || multi is { ValidCount: true };
    }

    protected virtual void SetSingle(Offer gacha)
    {
        _gachaCost.Content = $"×{gacha.Form!.Cost}";
        if (gacha.Form is Tutorial)
            _gachaCostIcon?.Sprite = _ticketIcon;
    }

    protected virtual void SetMulti(Offer gacha)
    {
        var form = gacha.Form!;
        _multiGachaLabel.Content = $"{form.Count}回引く";
        _multiGachaCost.Content = $"×{form.Cost}";
        _star3Badge?.ActiveSelf = form.isStar3Badge;
        _star4Badge?.ActiveSelf = form.isStar4Badge;
        _star5Badge?.ActiveSelf = form.isStar5Badge;
        // The badges and the choice count are optional in a layout. The count needs both its
        // object and its text, or it is skipped.
        if (_choiceCount is not null && _choiceCountText is not null)
            GachaHelper.SetGachaCount(_choiceCount, _choiceCountText, gacha);
    }

    protected override void OnFrame()
    {
        // Rewrites the text at most once a second, as the countdown shows nothing finer.
        if (Time.Real - _messageUpdatedTime >= 1)
            MessageUpdate();
    }

    protected void OnPressSingleButton() => GachaConfirm(_singleGacha);
    protected void OnPressMultiButton() => GachaConfirm(_multiGacha);

    protected void OnPressGachaDetail()
    {
        // The multi gacha's rates take precedence when both exist. If ShowIfEnded returns true,
        // the popup is not opened.
        if ((_multiGacha ?? _singleGacha) is { } gacha && !GachaHelper.ShowIfEnded(gacha))
            PopupController.Create<GachaDetailController>(new GachaDetailParameter { gacha = gacha });
    }

    private void MessageUpdate()
    {
        _messageUpdatedTime = Time.Real;
        if ((_singleGacha ?? _multiGacha) is { } gacha)
            _message.Content = GetMessage(gacha);
    }
}
