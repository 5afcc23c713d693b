/*
 * Collects picked units, shows what they are worth and sells them after a confirmation.
 * _selectedPartyIcons is the single source for the badges, the totals, the counter and the sell
 * button, so each change to it must be followed by SetSellPrice. A sale queues one request per
 * unit; OnSold then removes that unit, and OnSoldAll saves and refreshes the display. ResetIcon
 * also runs after a popup has closed, as locks and the filter may have changed.
 */
using Orvane.Parties;

namespace Orvane.PartySells;

/// <summary>The view of the sell screen: the player picks up to ten units, which are then sold in one batch.</summary>
public sealed class PartySell : RootObject
{
    public const int MaxSelectedPartyCount = 10;

    private readonly ScrollingPartyList _list = null!;
    private readonly Text _sellPriceCoinText = null!;
    private readonly Text _sellPriceMedalText = null!;
    private readonly Text _countText = null!;
    private readonly Button _sellButton = null!;

    /// <summary>In the order in which they were picked.</summary>
    private readonly List<PartyIcon> _selectedPartyIcons = [];

    /// <summary>
    /// Evaluated anew at each read, so the totals below follow the current picks without being
    /// stored.
    /// </summary>
    private IEnumerable<Party> Picked => _selectedPartyIcons.Select(icon => icon.Party!);
    private int SellNormalCoin => Picked.Sum(party => party.SellNormalCoinPrice);
    private int SellMedal => Picked.Sum(party => party.SellMedalPrice);

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _list.SetPartyIcons(
            GameData.Instance.Parties.Belongings,
            new UIEvent<PartyIcon> { onPress = OnPressPartyIcon, onLongPress = OnLongPressPartyIcon });
        // Must follow SetPartyIcons, because it walks the icons created there. With nothing picked
        // yet, it also writes the zero totals and disables the sell button.
        ResetIcon();
        base.WillAppear(parameter, completion);
    }

    /// <summary>Marks the units that cannot be sold. Unpicks those that have been locked or hidden by a filter meanwhile.</summary>
    public void ResetIcon()
    {
        foreach (var icon in _list.Icons)
        {
            icon.Button.IsInteractable = icon.Party!.canBeSold();
            icon.SetLock(icon.Party.isProrected);
            // Unpick can be called for an icon that was not picked: it clears the marks and
            // removes nothing.
            if (!icon.Button.IsInteractable || !icon.Object.ActiveSelf)
                Unpick(icon);
        }
        SetSellPrice();
    }

    /// <summary>
    /// Returns whether the icon had been picked, which lets a press work as a toggle.
    /// </summary>
    private bool Unpick(PartyIcon icon)
    {
        icon.HideBadge();
        icon.Selected = false;
        return _selectedPartyIcons.Remove(icon);
    }

    private void SetSellPrice()
    {
        // Numbers all picks again, since removing one shifts the rest: if the first of three is
        // unpicked, badges 2 and 3 become 1 and 2.
        foreach (var (index, icon) in _selectedPartyIcons.Index())
        {
            icon.SetBadge(index + 1);
            icon.Selected = true;
        }
        _sellPriceCoinText.Content = UIHelper.WithComma(SellNormalCoin);
        _sellPriceMedalText.Content = UIHelper.WithComma(SellMedal);
        _countText.Content = $"{_selectedPartyIcons.Count}/{MaxSelectedPartyCount}";
        _sellButton.IsInteractable = _selectedPartyIcons.Count > 0;
    }

    private void OnPressPartyIcon(PartyIcon icon)
    {
        PrefabControllerActivator.SharedInstance.PressGate.IgnoreDoubleClick();
        // A picked icon is unpicked and the right side is not evaluated. Otherwise the icon is
        // added if there is room; with ten picked, pressing an eleventh changes nothing.
        if (!Unpick(icon) && _selectedPartyIcons.Count < MaxSelectedPartyCount)
            _selectedPartyIcons.Add(icon);
        SetSellPrice();
    }

    private void OnLongPressPartyIcon(PartyIcon icon) => PartyDetailController.Show(icon.Party!, isMine: true);

    private void OnPressSellBtn()
    {
        var question = new CommonPopupParameter
        {
            title = "ユニット交換",
            message = $"ネコ{_selectedPartyIcons.Count}匹を交換します。\n本当によろしいですか？",
            onPushSecondButton = OnPushYesBtn,
        };
        if (Picked.Any(party => party.IsOverRare))
        {
            question.message += "\n\n";
            question.warningMessage = "\n\n\n★2以上のネコが含まれています\n交換したネコは消滅します";
        }
        var player = GameData.Instance.Player;
        // Compares each total with the room left below the limit: if there is room for 5, a total
        // of 5 passes and 6 brings the warning. The sale stays possible either way. If no warning
        // has been set yet, appending to null simply yields the new text.
        if (SellNormalCoin > Consts.MaxValue - player.NormalCoin || SellMedal > Consts.MaxValue - player.Medal)
            question.warningMessage += "\n所持上限をこえる分は受け取れません";
        PopupController.Create<CommonPopupController>(question);
    }

    private void OnPushYesBtn()
    {
        // All units are checked first: a request that is left in the queue would be sent with the next batch.
        if (!Picked.All(party => party.SpecForm.RarityTypeTable!.IsValid()))
        {
            AppController.PopupInvalidError();
            return;
        }
        // OnSold removes icons from the list that this loop walks, so no callback may run before
        // the loop has ended. The requests are therefore only queued here and sent together below.
        foreach (var icon in _selectedPartyIcons)
        {
            var party = icon.Party!;
            Net.Instance.AddRequest(new SellRequest(party.Id, party.SellNormalCoinPrice, party.SellMedalPrice), _ => OnSold(icon));
        }
        Net.Instance.Next(OnSoldAll);
        Net.Instance.Request(Net.RequestingLevel.Must, LoadingType.Loading);
    }

    /// <summary>
    /// Takes one sold unit out of the selection and the list. Saving and redrawing are left to
    /// OnSoldAll, so that they happen once per batch.
    /// </summary>
    private void OnSold(PartyIcon icon)
    {
        icon.Party!.Sell();
        _selectedPartyIcons.Remove(icon);
        _list.Remove(icon);
    }

    private void OnSoldAll()
    {
        GameData.Instance.Save();
        // With every pick sold, this shows zero totals and 0/10, and disables the sell button.
        SetSellPrice();
        SoundFXHelper.Play("coin");
    }
}
