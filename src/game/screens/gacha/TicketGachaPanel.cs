/*
 * Fills a row with a ticket's name, message, icon and the number the player holds, and starts a
 * draw with it. Set stores the offer that the button later passes to GachaConfirm.
 */
using Offer = Orvane.Gacha;

namespace Orvane.Gachas;

/// <summary>The row of one kind of ticket.</summary>
public sealed class TicketGachaPanel : GachaPanel
{
    private readonly Picture _icon = null!;
    private readonly Text _title = null!;
    private readonly Text _message = null!;
    private readonly Button _gachaButton = null!;
    private readonly Text _ticketCount = null!;

    private Offer? _ticketGacha;

    public void Set(Offer gacha)
    {
        _ticketGacha = gacha;
        var form = gacha.Form!;
        _title.Content = form.costName;
        _message.Content = form.message;
        _icon.Sprite = Extend.Load(form.ticketType)?.icon.Asset;
        // A ticket that cannot be used now keeps its row, but its button does not react.
        _gachaButton.IsInteractable = form.IsExecutable();
        _ticketCount.Content = $"{GameData.Instance.GetGachaTicketCount(form.ticketType)}{form.currency}";
    }

    private void OnPressUseButton() => GachaConfirm(_ticketGacha);
}
