/*
 * Fills what the rows of the medal exchange have in common and opens the detail of the offer.
 * SetPanel remembers the gift, and SwitchToGiftDetail uses it later, so a row must be filled
 * before it can be pressed. Subclasses add their own fields after calling the base method, as
 * DefaultGift does.
 */
namespace Orvane.MedalExchangers;

/// <summary>Base class of the medal exchange's rows.</summary>
public abstract class Gift : Component
{
    protected readonly RewardIcon icon = null!;
    protected readonly Text nameText = null!;
    protected readonly Text medalText = null!;
    protected readonly Text buttonLabel = null!;
    protected readonly Picture rarity = null!;

    private MedalGift? _medalGift;

    public virtual void SetPanel(MedalGift gift, bool isPickUpGift)
    {
        _medalGift = gift;
        var content = gift.GetContent();
        icon.Set(content);
        nameText.Content = content.DisplayName;
        medalText.Content = UIHelper.Format(GameText.Instance.sceneMedalExchangerMedal, gift.medal);
        SetButtonLabel(gift);
        // Content without a rarity hides the picture, and the stars are set only when there is a
        // rarity to show.
        rarity.Object.ActiveSelf = content.rarity != RarityType.None;
        if (content.rarity != RarityType.None)
            UIHelper.SetSmallRarityStars(rarity, content.rarity);
    }

    protected void SwitchToGiftDetail()
    {
        // An offer can end while its row is on screen. ShowIfEnded then tells the player, and the
        // detail stays closed.
        if (!MedalExchanger.ShowIfEnded(_medalGift!))
            PopupController.Create<MedalExchangerDetailController>(new MedalExchangerDetailParameter { selectedGift = _medalGift! });
    }

    private void SetButtonLabel(MedalGift gift) => buttonLabel.Content = gift.IsAffordable ? "交換する" : "詳細を\r\n見る";
}
