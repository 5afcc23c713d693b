namespace Orvane.MedalExchangers;

/// <summary>The row of an item, a currency or a ship.</summary>
public sealed class DefaultGift : Gift
{
    private readonly Text descriptionText = null!;

    public override void SetPanel(MedalGift gift, bool isPickUpGift)
    {
        base.SetPanel(gift, isPickUpGift);
        descriptionText.Content = gift.GetContent().description;
    }
}
