using Orvane.DeckChangeParties;
using Orvane.Parties;

namespace Orvane.LimitOvers;

/// <summary>The view of the limit-over picker. A use is applied and saved at once; the request only informs the server.</summary>
public sealed class LimitOverSelect : RootObject
{
    private readonly PartyComponent _selectedParty = null!;
    private readonly PagedPartyList _list = null!;
    private readonly Button _okBtn = null!;
    private readonly Picture _itemImage = null!;
    private readonly Picture _itemRarity = null!;
    private readonly Text _itemText = null!;
    private readonly Text _title = null!;

    private LimitOver _limitOverItem = null!;

    private static GameData Data => GameData.Instance;

    private int ItemCount => Data.GetLimitOverCount(_limitOverItem.type);
    private RarityType Rarity => LimitOver.GetRarityType(_limitOverItem.type);

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _limitOverItem = Extend.Load(((LimitOverSelectParameter)parameter!).type)!;
        _okBtn.IsInteractable = false;
        _selectedParty.SetCharacter(null);
        SetItem();
        _list.SetPartyPages(
            Data.Parties.Belongings.Where(party => party.SpecForm.rarity == Rarity),
            new UIEvent<PartyIcon> { onCreate = GrayOutIfMaxed, onPress = OnPressPartyIcon, onLongPress = OnLongPressPartyIcon });
        base.WillAppear(parameter, completion);
    }

    private void SetItem()
    {
        _title.Content = $"「{_limitOverItem.displayName}」を使う";
        _itemImage.Sprite = _limitOverItem.icon.Asset;
        _itemText.Content = $"所持：{ItemCount}";
        UIHelper.SetSmallRarityStars(_itemRarity, Rarity);
    }

    private static void GrayOutIfMaxed(PartyIcon icon) => icon.GrayedOut(icon.Party!.IsMaxGradeUp);

    /// <summary>Runs before the reply: without a connection there is none, and the player would spend further items unawares.</summary>
    private void ShowUse(PartyIcon icon)
    {
        icon.SetCharacter(icon.Party);
        GrayOutIfMaxed(icon);
        _okBtn.IsInteractable = ItemCount > 0 && !icon.Party!.IsMaxGradeUp;
        SetItem();
    }

    /// <summary>The reply may arrive after the player has left the picker.</summary>
    private void CloseIfUsedUp()
    {
        if (Object.IsAlive() && ItemCount < 1)
            OnPressBackBtn();
    }

    private void OnPressPartyIcon(PartyIcon icon)
    {
        if (icon.Party!.IsMaxGradeUp)
            return;
        PartyHelper.RequestAssets(icon, () =>
        {
            _list.Selected = icon;
            _okBtn.IsInteractable = ItemCount > 0;
            _selectedParty.SetCharacter(icon.Party);
        });
    }

    private void OnLongPressPartyIcon(PartyIcon icon) => PartyDetailController.Show(icon.Party!, isMine: true);

    private void OnPressOKBtn()
    {
        if (ItemCount < 1 || _list.Selected is not { Party: { IsMaxGradeUp: false } party } icon)
            return;
        var before = party.CurrentMaxLevel;
        Data.SpendLimitOver(_limitOverItem.type);
        party.LimitOver();
        Data.Save();
        ShowUse(icon);
        var message = $"限界突破して上限レベルが上がりました！\r\n最大Lv {before} => {party.CurrentMaxLevel}";
        Net.Instance
            .AddRequest(
                new LimitOverRequest(party.Id, _limitOverItem.id),
                _ => MessageDialogController.Create(new MessageDialogParameter("限界突破", message) { onPushOkBtn = CloseIfUsedUp }))
            .Request(Net.RequestingLevel.Should);
    }

    private void OnPressBackBtn() => ClosePopup(notifyParent: true);
}
