namespace Orvane;

/// <summary>Display data of a reward, present or gift: name, icon and count.</summary>
public sealed class Content(ResourceType type, int id, int count)
{
    public readonly ResourceType type = type;

    /// <summary>The record id, or the kind for usable items and currencies.</summary>
    public readonly int id = id;
    public readonly int count = count;
    public RarityType rarity;

    /// <summary>Shown before a unit's name.</summary>
    public string title = "";
    public string displayName = "";
    public string description = "";
    public Sprite? icon;

    public string ResourceName => GameText.Instance.resourceNames[(int)type];

    /// <summary>The counter word that follows an amount.</summary>
    public string ResourceCurrency => GameText.Instance.resourceCurrencies[(int)type];

    public string DisplayName => type switch
    {
        ResourceType.NormalCoin or ResourceType.PricedCoin or ResourceType.Medal or ResourceType.DuvereCoin => Amount,
        ResourceType.Ship => displayName,
        ResourceType.TreasurePower => "",
        _ when Enum.IsDefined(type) => title + displayName + (count >= 2 ? Amount : ""),
        _ => "",
    };

    private string Amount => $"{count}{ResourceCurrency}";
}
