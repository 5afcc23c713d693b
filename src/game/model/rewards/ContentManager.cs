using Orvane.Assets;

namespace Orvane;

/// <summary>Resolves a reward's type and id to its display data.</summary>
public static class ContentManager
{
    /// <summary>If the record is missing, the result has no name and no icon.</summary>
    public static Content GetContent(ResourceType resourceType, int id, int count)
    {
        var content = new Content(resourceType, id, count);
        switch (Find(resourceType, id))
        {
            case ApHealItem milk:
                Describe(content, milk.displayName, milk.description, milk.icon);
                break;
            case Item item:
                Describe(content, item.displayName, item.description, item.icon, item.rarity);
                break;
            case Coin coin:
                Describe(content, coin.displayName, coin.description, coin.icon);
                break;
            case EvolutiveItemForm material:
                Describe(content, material.displayName, material.description, material.icon, material.rarity);
                break;
            case CustomizeItemForm part:
                Describe(content, part.displayName, part.description, part.icon);
                break;
            case ShipForm ship:
                Describe(
                    content,
                    ship.displayName,
                    ship.description,
                    ship.MedalGiftIcon.IsEnabled ? ship.MedalGiftIcon : ship.icon,
                    ship.rarity);
                break;
            case PartySpecForm unit:
                content.title = unit.title;
                Describe(content, unit.displayName, "", unit.icon, unit.rarity);
                break;
        }
        return content;
    }

    /// <summary>Describes a drop of ship parts of one grade. Which of the seven parts it is, chance decides.</summary>
    public static Content GetAnyPart(CustomizeItemGrade grade) => new(ResourceType.CustomizeItem, id: 0, count: 0)
    {
        displayName = "船の部品のどれか",
        icon = GlobalAssets.GetSprite("PartGradeSprites", (int)grade),
    };

    /// <summary>Adds a reward's assets to the next request. Usable items and currencies are built in.</summary>
    public static void AddAssetToRequest(ResourceType resourceType, int id, Asset.DependencyMode dependencyMode)
    {
        switch (resourceType)
        {
            case ResourceType.EvolutiveItem:
                Form.AddToRequest<EvolutiveItemForm>(id, dependencyMode);
                break;
            case ResourceType.Party when dependencyMode != Asset.DependencyMode.None:
                Form.AddToRequest<PartyForm>(id, dependencyMode);
                break;
            case ResourceType.Ship:
                Form.AddToRequest<ShipForm>(id, dependencyMode);
                break;
            case ResourceType.CustomizeItem:
                Form.AddToRequest<CustomizeItemForm>(id, dependencyMode);
                break;
        }
    }

    private static DataAsset? Find(ResourceType resourceType, int id) => resourceType switch
    {
        ResourceType.NormalCoin => Extend.Load((NormalCoin.Type)id),
        ResourceType.PricedCoin => Extend.Load((PricedCoin.Type)id),
        ResourceType.Medal => Extend.Load((Medal.Type)id),
        ResourceType.DuvereCoin => Extend.Load((DuvereCoin.Type)id),
        ResourceType.EvolutiveItem => Asset.Load<EvolutiveItemForm>(id),
        ResourceType.CustomizeItem => Asset.Load<CustomizeItemForm>(id),
        ResourceType.Ship => Asset.Load<ShipForm>(id),
        // A party has the same id as its first evolution stage.
        ResourceType.Party => Asset.Load<PartySpecForm>(id),
        _ => Extend.Load((ItemType)resourceType, id),
    };

    private static void Describe(
        Content content, string name, string description, SpriteContainer icon, RarityType rarity = RarityType.None)
    {
        content.displayName = name;
        content.description = description;
        content.icon = icon.Asset;
        content.rarity = rarity;
    }
}
